import { Notifier } from "~/core/notifier";
import { showToast } from "~/core/toast";
import { type Sound, soundUrl } from "~/data/music/music";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { probeSound } from "~/media/sounds";
import { withProgress } from "~/ui/dialogs/with-progress";
import { go } from "~/ui/navigation/screens";
import { soundFile } from "../sound-picker/sound-file";
import { text } from "./texts";

/** Fetches a sound, and opens the camera with it. */
export async function postWithSound(sound: Sound): Promise<void> {
  sendAnalyticsEvent("music_screen", "create_music_video");
  const cancelled = new AbortController();
  const percent = new Notifier(0);
  const file = await withProgress(
    soundFile(sound.musicId!, soundUrl(sound), {
      signal: cancelled.signal,
      onProgress: (share) => percent.set(share),
    }),
    { percent, message: text("Downloading…"), cancel: () => cancelled.abort() },
  );
  if (cancelled.signal.aborted) return;
  if (!file) return showToast(text("The song couldn’t be downloaded. Please try again."));
  const { seconds } = await probeSound(file);
  void go("create", { sound: { title: sound.musicName ?? "", file, part: [0, seconds] } });
}
