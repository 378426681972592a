import IconCircleCheckFilled from "@tabler/icons-react/icons/IconCircleCheckFilled";
import { isPersian, type TextKey, text } from "~/core/translations";
import { box } from "~/data/session";
import { isPublicProfile } from "~/data/store/account-values";
import { showAlertDialog } from "./alert-dialog";
import styles from "./dialogs.module.css";

/** True once the user agrees to how the post will be sent. */
export const getUserAgreementToSendPost = (isPostPrivate: boolean): Promise<boolean> =>
  agree(
    [
      isPostPrivate
        ? "Your post publish to private and only your followers can see it."
        : " Your post publish to public and every one can see it.",
      " When post is publishing don't close the app.",
      " Do not disconnect your internet connection until the upload is complete.",
    ],
    false,
  );

/** True once the user agrees to how the story will be sent. */
export const getUserStoryAgreementToSendPost = (): Promise<boolean> =>
  agree(
    [
      box().get(isPublicProfile)
        ? " Your story publish to public and every one can see it."
        : " Your story publish to private and your followers can see it.",
      " When story is publishing don't close the app.",
      " Do not disconnect your internet connection until the upload is complete.",
    ],
    true,
  );

async function agree(points: readonly TextKey[], isBarrierDismissible: boolean): Promise<boolean> {
  const dialog = showAlertDialog<boolean>(
    () => (
      <ul className={styles.rows} data-persian={isPersian() || undefined}>
        {points.map((point) => (
          <li key={point}>
            <IconCircleCheckFilled size={20} />
            <span>{text(point)}</span>
          </li>
        ))}
      </ul>
    ),
    {
      title: "Agreement",
      isBarrierDismissible,
      cancelActionButton: { label: text("Cancel"), onClick: () => dialog.close(false) },
      confirmActionButton: { label: text("Ok"), onClick: () => dialog.close(true) },
    },
  );
  return (await dialog.closed) ?? false;
}
