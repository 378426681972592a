import IconTrash from "@tabler/icons-react/icons/IconTrash";
import { showFailure } from "~/core/toast";
import { ownPage } from "~/data/people/own-page";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { IconButton } from "~/ui/buttons/icon-button";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import { ZoomableImage } from "~/ui/image/zoomable-image";
import { openScreen } from "~/ui/navigation";
import { Screen } from "~/ui/screen";
import type { Profile } from "./profile";
import { text } from "./texts";

/** Shows a page's picture at full size. The user can delete the own one there. */
export function showPicture({ pageId, isOwn }: Profile, url: string): void {
  const remove = async () => {
    const outcome = await ownPage.removePicture();
    if (!outcome.ok) return showFailure(outcome);
    sendAnalyticsEvent("show_profile_picture", "delete_profile_picture");
    viewer.close();
  };
  const viewer = openScreen(
    <Screen
      title={pageId}
      report="show_profile_picture"
      actions={
        isOwn && (
          <IconButton
            name={text("Delete")}
            onClick={() =>
              void confirm({ question: text("Do you want to delete your profile picture?"), act: remove })
            }
          >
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
