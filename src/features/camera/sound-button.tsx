import IconCut from "@tabler/icons-react/icons/IconCut";
import IconMusic from "@tabler/icons-react/icons/IconMusic";
import IconX from "@tabler/icons-react/icons/IconX";
import { useRef } from "react";
import type { AddedSound } from "~/media/draft-item";
import { whenLoaded } from "~/ui/dialogs/with-loading";
import { useHint } from "~/ui/hints/use-hint";
import { useNotifier } from "~/ui/hooks/use-notifier";
import styles from "./camera.module.css";
import type { CameraSession } from "./camera-session";
import { text } from "./texts";

/** The sound that plays along, and the way to choose one. */
export function SoundButton({ session }: { session: CameraSession }) {
  const { sound } = useNotifier(session.state);
  const button = useRef<HTMLButtonElement>(null);
  useHint("dubsmashMusic", () => [
    {
      target: button.current,
      title: text("Record with music"),
      text: text("Choose a song. It plays while you record and stays in your video."),
    },
  ]);
  const choose = async (before?: AddedSound) => {
    const code = await whenLoaded(import("../sound-picker/pick-sound"));
    const chosen = await (before ? code?.trimSound(before) : code?.pickSound());
    if (chosen) session.setSound(chosen);
  };
  return (
    <div className={styles.sound}>
      <button ref={button} type="button" onClick={() => void choose()}>
        <IconMusic size={18} />
        <span>{sound?.title ?? text("Add music")}</span>
      </button>
      {sound && (
        <>
          <button type="button" aria-label={text("Trim")} onClick={() => void choose(sound)}>
            <IconCut size={18} />
          </button>
          <button type="button" aria-label={text("Remove music")} onClick={() => session.setSound(null)}>
            <IconX size={18} />
          </button>
        </>
      )}
    </div>
  );
}
