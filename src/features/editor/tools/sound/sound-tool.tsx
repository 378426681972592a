import IconCut from "@tabler/icons-react/icons/IconCut";
import IconMusic from "@tabler/icons-react/icons/IconMusic";
import IconX from "@tabler/icons-react/icons/IconX";
import { useEffect, useEffectEvent, useState } from "react";
import { pickSound, trimSound } from "~/features/sound-picker/pick-sound";
import { withEdits } from "~/media/draft-item";
import { heardSpan } from "~/media/kept-seconds";
import { IconButton } from "~/ui/buttons/icon-button";
import { useLeaveQuestion } from "~/ui/navigation/use-leave-question";
import { CreationFrame } from "../../creation-frame";
import { ItemPreview } from "../../item-preview";
import { text } from "../../texts";
import type { ToolProps } from "../../tool";
import toolStyles from "../tools.module.css";
import styles from "./sound-tool.module.css";

/** Gives a video another sound in place of its own. */
export function SoundTool({ item, onDone }: ToolProps) {
  const [sound, setSound] = useState(item.edits.sound);
  const changed = withEdits(item, { sound });
  useLeaveQuestion(() => sound !== item.edits.sound);

  const choose = async () => {
    const chosen = await pickSound();
    if (chosen) setSound(chosen);
    else if (!sound) onDone();
  };
  const trim = async () => {
    const heard = heardSpan(changed)!;
    const chosen = await trimSound({ ...sound!, part: heard });
    if (!chosen) return;
    const [from, to] = chosen.part;
    const [start, end] = sound!.part;
    // What begins where it did before stays in step with the video that was recorded to it.
    if (from === heard[0]) setSound({ ...sound!, part: [start, to === heard[1] ? end : to] });
    else setSound({ ...chosen, isRecordedTo: false });
  };
  // Whoever opens it on a video without one is here for the list.
  const chooseFirst = useEffectEvent(() => !sound && void choose());
  useEffect(() => void chooseFirst(), []);

  const done = {
    name: text("Done"),
    onClick: () => onDone(sound === item.edits.sound ? undefined : changed),
  };
  return (
    <CreationFrame title={text("Music")} done={done}>
      <div className={toolStyles.stage}>
        <ItemPreview item={changed} />
      </div>
      <div className={styles.sound}>
        <button type="button" onClick={() => void choose()}>
          <IconMusic size={22} />
          <span dir="auto">{sound?.title ?? text("Choose a song")}</span>
        </button>
        {sound && (
          <>
            <IconButton name={text("Trim")} onClick={() => void trim()}>
              <IconCut size={22} />
            </IconButton>
            <IconButton name={text("Remove music")} onClick={() => setSound(null)}>
              <IconX size={22} />
            </IconButton>
          </>
        )}
      </div>
    </CreationFrame>
  );
}
