interface MicrophoneOptions {
  /** Takes out what the phone itself plays. It also changes voices and music, so usually all is heard as it is. */
  echoCancellation?: boolean;
}

/** Null where the user or the browser keeps it from the app. */
export async function openMicrophone({
  echoCancellation = false,
}: MicrophoneOptions = {}): Promise<MediaStreamTrack | null> {
  try {
    const audio = { echoCancellation, noiseSuppression: false, autoGainControl: false };
    const stream = await navigator.mediaDevices.getUserMedia({ audio });
    return stream.getAudioTracks()[0]!;
  } catch {
    return null;
  }
}
