import IconTrash from "@tabler/icons-react/icons/IconTrash";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { IconButton } from "~/ui/buttons/icon-button";
import { ZoomableImage } from "~/ui/image/zoomable-image";
import { openScreen } from "~/ui/navigation/navigation";
import { Screen } from "~/ui/navigation/screen";
import { removePicture } from "../edit-profile/remove-picture";
import type { Profile } from "./profile";
import { text } from "./texts";

/** Shows a page's picture at full size. The user can delete the own one there. */
export function showPicture({ pageId, isOwn }: Profile, url: string): void {
  const remove = async () => {
    if (!(await removePicture())) return;
    sendAnalyticsEvent("show_profile_picture", "delete_profile_picture");
    viewer.close();
  };
  const viewer = openScreen(
    <Screen
      title={pageId}
      report="show_profile_picture"
      actions={
        isOwn && (
          <IconButton name={text("Delete")} onClick={() => void remove()}>
            <IconTrash size={22} />
          </IconButton>
        )
      }
    >
      <ZoomableImage url={url} />
    </Screen>,
    { overTabs: true },
  );
}
