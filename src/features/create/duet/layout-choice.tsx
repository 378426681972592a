import type { Notifier } from "~/core/notifier";
import type { SourceMedia } from "~/media/source-media";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { placeStyle } from "~/ui/media/layer-view";
import { openSheet, SheetHandle } from "~/ui/sheets/sheet";
import { text } from "../texts";
import styles from "./duet.module.css";
import { type DuetLayout, duetStage, layoutsFor } from "./duet-stage";

const names: Record<DuetLayout, () => string> = {
  beside: () => text("Side by side"),
  above: () => text("Top and bottom"),
  topCorner: () => text("Top corner"),
  bottomCorner: () => text("Bottom corner"),
};

/** Opens the layouts in small. The sheet stays, so that the user can try one after the other. */
export const chooseLayout = (other: SourceMedia, layout: Notifier<DuetLayout>): void =>
  void openSheet(() => <LayoutChoice other={other} layout={layout} />, { label: text("Layout") });

function LayoutChoice({ other, layout }: { other: SourceMedia; layout: Notifier<DuetLayout> }) {
  const chosen = useNotifier(layout);
  return (
    <>
      <SheetHandle />
      <div className={styles.layouts}>
        {layoutsFor(other).map((one) => (
          <button key={one} type="button" aria-pressed={one === chosen} onClick={() => layout.set(one)}>
            <LayoutInSmall other={other} layout={one} />
            {names[one]()}
          </button>
        ))}
      </div>
    </>
  );
}

function LayoutInSmall({ other, layout }: { other: SourceMedia; layout: DuetLayout }) {
  const { width, height, under, box } = duetStage(layout, other);
  return (
    <span className={styles.small}>
      <span style={{ aspectRatio: width / height, [width > height ? "width" : "height"]: "100%" }}>
        <span style={placeStyle(under[0]!.box!)} />
        <span style={placeStyle(box)} />
      </span>
    </span>
  );
}
