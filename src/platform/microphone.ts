/** Null where the user or the browser keeps it from the app. Its sound is recorded as it is, also beside a player. */
export async function openMicrophone(): Promise<MediaStreamTrack | null> {
  try {
    const stream = await navigator.mediaDevices.getUserMedia({ audio: { echoCancellation: false } });
    return stream.getAudioTracks()[0]!;
  } catch {
    return null;
  }
}
