import IconLayout2 from "@tabler/icons-react/icons/IconLayout2";
import { useContext, useState } from "react";
import { Notifier } from "~/core/notifier";
import { CameraScreen } from "~/features/camera/camera-screen";
import type { Taken } from "~/features/camera/camera-setup";
import { longestVideo } from "~/features/editor/longest-video";
import { Player } from "~/media/player";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { LayerView } from "~/ui/media/layer-view";
import { LayerContext, openScreen, useIsInView, useIsOpen } from "~/ui/navigation/navigation";
import type { Screens } from "~/ui/navigation/screens";
import { useLeaveQuestion } from "~/ui/navigation/use-leave-question";
import { CreateFlow, newItem } from "../create-flow";
import { ItemEditor } from "../item-editor";
import { takeOne } from "../picker/take-one";
import { openPublishForm } from "../publish/open-publish-form";
import { text } from "../texts";
import { useKeptDraft } from "../use-kept-draft";
import styles from "./duet.module.css";
import { type DuetLayout, duetStage } from "./duet-stage";
import { chooseLayout } from "./layout-choice";

/** Films the user beside another video, which plays meanwhile. */
export function DuetScreen({ other, author }: Screens["duet"]) {
  const [flow] = useState(() => new CreateFlow());
  const [layout] = useState(() => new Notifier<DuetLayout>("topCorner"));
  const [hasBegun, setHasBegun] = useState(false);
  const { player } = useOwn(() => {
    const player = new Player(other.file);
    return { player, close: () => player.dispose() };
  });
  const layer = useContext(LayerContext);
  const isOpen = useIsOpen();
  // The camera is off while the editor lies over it.
  const isInView = useIsInView();
  const { width, height, box, under } = duetStage(useNotifier(layout), other);

  const edit = async () => {
    await openScreen(<DuetEditor flow={flow} />, { overTabs: true }).closed;
    // Its author has thrown it away.
    if (isOpen()) flow.items.set([]);
  };
  useKeptDraft(flow, "duet", (draft) => {
    setHasBegun(true);
    if (draft) void edit();
  });
  const take = async ({ file, filters, played }: Taken) => {
    const media = await takeOne(file, { isFromCamera: true });
    if (!media) return;
    flow.duetWith = author;
    flow.items.set([{ ...newItem(media, { filters }), stage: duetStage(layout.value, other, played![0]) }]);
    void edit();
  };
  return (
    <div className={styles.screen} data-theme="dark">
      {hasBegun && isInView && (
        <CameraScreen
          takes="videos"
          tools={["filters"]}
          longest={longestVideo}
          along={{ player, withMicrophone: true }}
          canStartOver
          frame={{ width, height, box, beside: <LayerView layer={under[0]!} player={player} /> }}
          onTaken={(taken) => void take(taken)}
          onClose={() => layer!.close()}
        >
          <button type="button" aria-label={text("Layout")} onClick={() => chooseLayout(other, layout)}>
            <IconLayout2 size={26} />
          </button>
        </CameraScreen>
      )}
    </div>
  );
}

/** From a recorded duet to the post. */
function DuetEditor({ flow }: { flow: CreateFlow }) {
  const [{ id }] = useState(() => flow.items.value[0]!);
  useLeaveQuestion(() => true, text("Discard your duet?"));
  return (
    <ItemEditor flow={flow} id={id} done={{ name: text("Next"), onClick: () => openPublishForm(flow) }} />
  );
}
