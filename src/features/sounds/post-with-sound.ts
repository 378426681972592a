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
  const file = await withProgress((options) => soundFile(soundUrl(sound), options), text("Downloading…"));
  if (file === undefined) return;
  if (!file) return showToast(text("The song couldn’t be downloaded. Please try again."));
  const { seconds } = await probeSound(file);
  void go("create", { sound: { title: sound.musicName ?? "", file, part: [0, seconds] } });
}
