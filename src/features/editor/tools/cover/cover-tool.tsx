import { useState } from "react";
import { withEdits } from "~/media/draft-item";
import { coverSecond, coverSpan } from "~/media/kept-seconds";
import { useLeaveQuestion } from "~/ui/navigation/use-leave-question";
import { CreationFrame } from "../../creation-frame";
import { SecondSlider } from "../../film-strip/second-slider";
import { ItemPreview } from "../../item-preview";
import { text } from "../../texts";
import type { ToolProps } from "../../tool";
import styles from "../tools.module.css";

/** Chooses the second of a video that stands for it. */
export function CoverTool({ item, onDone }: ToolProps) {
  const range = coverSpan(item);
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
        range={range}
        second={second ?? coverSecond(item) ?? range[0]}
        onChange={setSecond}
      />
    </CreationFrame>
  );
}
