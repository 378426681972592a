import { longestVideo } from "~/features/editor/longest-video";
import type { AddedSound } from "~/media/draft-item";
import type { SourceMedia } from "~/media/source-media";
import { withLoading } from "~/ui/dialogs/with-loading";
import { type Opened, open } from "~/ui/navigation/navigation";
import { CameraScreen } from "../../camera/camera-screen";
import type { CreateFlow } from "../create-flow";
import { takeIntoAlbum } from "./album";
import { chooseMedia } from "./choose-media";
import { showRefused } from "./show-refused";

interface PostCamera {
  /** Plays along from the start. */
  sound?: AddedSound;
  onNext: () => void;
}

/** Opens the camera over the picker. What is taken becomes part of the post, and the next step opens at once. */
export const openPostCamera = (flow: CreateFlow, { sound, onNext }: PostCamera): Opened<void> =>
  open(
    "screen",
    ({ close }) => (
      <CameraScreen
        takes={sound ? "videos" : "either"}
        tools={["timer", "flash", "filters", "effects", "sound"]}
        longest={longestVideo}
        sound={sound}
        onClose={close}
        onTaken={async ({ file, filters, sound }) => {
          const choose = (media: SourceMedia) => chooseMedia(flow, media, { filters, sound });
          const refused = await withLoading(takeIntoAlbum([file], choose, { isFromCamera: true }));
          if (refused.length > 0) return showRefused(refused);
          onNext();
          close();
        }}
      />
    ),
    { overTabs: true },
  );
