import { withLoading } from "~/ui/dialogs/with-loading";
import { open } from "~/ui/navigation";
import { CameraScreen } from "../../camera/camera-screen";
import type { CreateFlow } from "../create-flow";
import { longestVideo } from "../limits";
import { takeIntoAlbum } from "./album";
import { chooseMedia } from "./choose-media";
import { showRefused } from "./show-refused";

/** Opens the camera over the picker. What is taken becomes part of the post, and the next step opens at once. */
export function openPostCamera(flow: CreateFlow, onNext: () => void): void {
  open(
    "screen",
    ({ close }) => (
      <CameraScreen
        longest={longestVideo}
        onClose={close}
        onTaken={async ({ file, ...edits }) => {
          const taking = takeIntoAlbum([file], (media) => chooseMedia(flow, media, edits));
          const refused = await withLoading(taking);
          if (refused.length > 0) return showRefused(refused);
          onNext();
          close();
        }}
      />
    ),
    { overTabs: true },
  );
}
