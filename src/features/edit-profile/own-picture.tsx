/*
 * Shows the user's picture as a button and replaces or removes it through a menu. A new picture,
 * from camera or gallery, is cropped and then sent at once, without waiting for the form around it
 * to be saved. The chosen file is shown in place of the stored picture while it is sent, and
 * afterwards as long as its link is still the current one; the button opens no menu during
 * sending.
 */
import IconCamera from "@tabler/icons-react/icons/IconCamera";
import IconPhoto from "@tabler/icons-react/icons/IconPhoto";
import IconTrash from "@tabler/icons-react/icons/IconTrash";
import { useState } from "react";
import { showFailure, showToast } from "~/core/toast";
import { profilePicture } from "~/data/account/profile-picture";
import { ownPage } from "~/data/people/own-page";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { pickFiles } from "~/platform/pick-files";
import { PageAvatar } from "~/ui/avatars/page-avatar";
import { FilePicture } from "~/ui/files/file-picture";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { Spinner } from "~/ui/loading/spinner";
import { showActionSheet } from "~/ui/sheets/action-sheet";
import { takePhoto } from "../camera/take-photo";
import { cropPicture } from "./crop-picture";
import styles from "./edit-profile.module.css";
import { removePicture } from "./remove-picture";
import { text } from "./texts";

/** The user's picture; a tap changes it. */
export function OwnPicture({ name }: { name: string | null }) {
  // The link is read straight from profilePicture while rendering, so this subscription is what
  // draws the button anew when it changes.
  useNotifier(profilePicture.changed);
  /** The picture chosen last, with its link once the server has it. */
  const [chosen, setChosen] = useState<{ file: File; link?: string } | null>(null);
  // A chosen file without a link is still on its way; null means there is none to show.
  const isSending = chosen !== null && chosen.link === undefined;
  // Until it has come back from the server, and no longer than it is the user's picture.
  const file = isSending || chosen?.link === profilePicture.link ? chosen?.file : null;

  const use = async (source: "camera" | "gallery", choice: Promise<File | undefined>) => {
    sendAnalyticsEvent("edit_profile_screen", "change_profile_picture", {
      change_profile_picture_method: source,
    });
    // The choice is already under way when it gets here, so the event above is sent even if the
    // user then picks nothing.
    const original = await choice;
    const picture = original && (await cropPicture(original));
    // Turning away from the choice or the crop leaves the picture shown before untouched.
    if (!picture) return;
    setChosen({ file: picture });
    const sent = await ownPage.setPicture(picture);
    // The link lets the local file stay in view; after a failure, null brings back the stored
    // picture.
    setChosen(sent.ok ? { file: picture, link: sent.value } : null);
    if (!sent.ok) showFailure(sent);
  };

  const openMenu = () =>
    showActionSheet([
      {
        title: text("Take a photo"),
        icon: IconCamera,
        onClick: () => use("camera", takePhoto()),
      },
      {
        title: text("Remove picture"),
        icon: IconTrash,
        staysOpen: !profilePicture.link,
        onClick: () =>
          profilePicture.link ? removePicture() : showToast(text("You have no profile picture.")),
      },
      {
        title: text("Choose from gallery"),
        icon: IconPhoto,
        // Takes the first file; an empty list gives undefined, which ends use early.
        onClick: () =>
          use(
            "gallery",
            pickFiles("image/*").then(([file]) => file),
          ),
      },
    ]);

  return (
    <button
      type="button"
      className={styles.picture}
      aria-label={text("Change profile picture")}
      aria-busy={isSending}
      onClick={() => !isSending && openMenu()}
    >
      {file ? (
        <FilePicture file={file} />
      ) : (
        <PageAvatar name={name} picture={profilePicture.link} radius={50} />
      )}
      {isSending ? (
        <Spinner />
      ) : (
        <i>
          <IconCamera size={18} />
        </i>
      )}
    </button>
  );
}
