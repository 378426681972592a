import { useState } from "react";
import { withEdits } from "~/media/draft-item";
import { coverSecond, seenSpan } from "~/media/kept-seconds";
import { useLeaveQuestion } from "~/ui/navigation/use-leave-question";
import { CreationFrame } from "../../creation-frame";
import { SecondSlider } from "../../film-strip/second-slider";
import { ItemPreview } from "../../item-preview";
import { text } from "../../texts";
import type { ToolProps } from "../../tool";
import styles from "../tools.module.css";

/** The last pictures of a video often can't be had. */
const endMargin = 0.3;

/** Chooses the second of a video that stands for it. */
export function CoverTool({ item, onDone }: ToolProps) {
  const [first, last] = seenSpan(item);
  const [second, setSecond] = useState<number | null>(null);
  useLeaveQuestion(() => second !== null);
  const shown = second === null ? item : withEdits(item, { cover: second });
  return (
    <CreationFrame
      title={text("Cover")}
      done={{ name: text("Done"), onClick: () => onDone(second === null ? undefined : shown) }}
    >
      <div className={styles.stage}>
        <ItemPreview item={shown} isStill />
      </div>
      <p className={styles.message}>{text("Choose a moment for the cover.")}</p>
      <SecondSlider
        label={text("Cover")}
        file={item.source.file}
        range={[first, Math.max(first, last - endMargin)]}
        second={second ?? coverSecond(item) ?? first}
        onChange={setSecond}
      />
    </CreationFrame>
  );
}
