import IconCircleCheckFilled from "@tabler/icons-react/icons/IconCircleCheckFilled";
import { isPersian } from "~/core/translations";
import { isPublicProfile } from "~/data/account/account-values";
import { box } from "~/data/session/session";
import { text } from "../texts";
import { showAlertDialog } from "./alert-dialog";
import styles from "./dialogs.module.css";

/** True once the user agrees to how the post will be sent. */
export const agreeToPost = (isPostPrivate: boolean): Promise<boolean> =>
  agree(
    isPostPrivate
      ? text("Your post is private: only your followers will see it.")
      : text("Your post is public: everyone will see it."),
    false,
  );

/** True once the user agrees to how the story will be sent. */
export const agreeToStory = (): Promise<boolean> =>
  agree(
    box().get(isPublicProfile)
      ? text("Your story is public: everyone will see it.")
      : text("Your story is private: only your followers will see it."),
    true,
  );

async function agree(whoSeesIt: string, dismissible: boolean): Promise<boolean> {
  const points = [
    whoSeesIt,
    text("If you close the app, publishing continues when you open it again."),
    text("If your connection drops, publishing continues once it’s back."),
  ];
  const dialog = showAlertDialog<boolean>(
    () => (
      <ul className={styles.rows} data-persian={isPersian() || undefined}>
        {points.map((point) => (
          <li key={point}>
            <IconCircleCheckFilled size={20} />
            <span>{point}</span>
          </li>
        ))}
      </ul>
    ),
    {
      title: text("Before you publish"),
      dismissible,
      cancel: { label: text("Cancel"), onClick: () => dialog.close(false) },
      confirm: { label: text("OK"), onClick: () => dialog.close(true) },
    },
  );
  return (await dialog.closed) ?? false;
}
