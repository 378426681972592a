import { localDigits, text } from "~/core/translations";
import { profilePicture } from "~/data/profile-picture";
import { session } from "~/data/session";
import { CustomAvatarWidget } from "~/ui/avatars/custom-avatar-widget";
import { openProfile } from "~/ui/destinations";
import type { PostOnShow } from "./post-on-show";
import styles from "./side-column.module.css";
import { sideOperations } from "./side-operations";

/** Whose post it is, and what can be done with it. */
export function SideColumn(shown: PostOnShow) {
  const { post, place } = shown;
  const { page } = post.staticMetadata ?? {};
  const pageId = page?.pageId ?? "";
  const isOwn = pageId !== "" && pageId === session().userName;
  const picture = isOwn ? profilePicture.link : page?.links.profilePicture;
  return (
    <div className={styles.column}>
      <button
        type="button"
        className={styles.owner}
        aria-label={pageId}
        onClick={() =>
          void openProfile({ pageId, links: page?.links }, { envType: place.env, postId: post.postId })
        }
      >
        <CustomAvatarWidget name={pageId} url={picture ?? ""} />
      </button>
      {sideOperations
        .filter(({ appliesTo }) => appliesTo?.(shown) ?? true)
        .map(({ name, Icon, run, isOn, count }) => (
          <div key={name} className={styles.operation}>
            <button
              type="button"
              aria-label={text(name)}
              aria-pressed={isOn?.(shown)}
              onClick={() => run(shown)}
            >
              <Icon {...shown} />
            </button>
            {count && (
              <button type="button" className={styles.count} onClick={() => count.open(shown)}>
                {localDigits(count.of(shown))}
              </button>
            )}
          </div>
        ))}
    </div>
  );
}
