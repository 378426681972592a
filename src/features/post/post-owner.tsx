import { useState } from "react";
import { profilePicture } from "~/data/account/profile-picture";
import type { Page } from "~/data/people/page";
import { seenPages } from "~/data/stories/seen-pages";
import { NamedAvatar } from "~/ui/avatars/named-avatar";
import { PageAvatar } from "~/ui/avatars/page-avatar";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { later } from "~/ui/loading/later";
import { openPage } from "~/ui/people/open-page";
import { isOwnPost, type PostOnShow } from "./post-on-show";
import styles from "./post-owner.module.css";

/** Only pages from other networks have one, so its code loads with the first of them. */
const NetworkLogo = later(async () => (await import("./network-logo")).NetworkLogo);

/** Whose post it is. For a repost also whose post it was: a first tap draws the two apart, a second opens one. */
export function PostOwner({ post, seenIn }: PostOnShow) {
  const { page, mainPage, repost } = post.staticMetadata ?? {};
  const [isSpread, setSpread] = useState(!repost);
  const seen = useNotifier(seenPages);
  const open = (page: Page) => {
    if (!isSpread) return setSpread(true);
    void openPage(page, seenIn, post.postId);
  };
  if (!page) return null;
  const name = page.pageId ?? "";
  return (
    <div className={styles.owner} data-spread={repost ? isSpread : undefined}>
      <button type="button" aria-label={name} onClick={() => open(page)}>
        <span className={page.hasStory ? styles.story : undefined} data-seen={seen.has(name)}>
          <NamedAvatar
            name={name}
            url={(isOwnPost(post) ? profilePicture.link : page.links.profilePicture) ?? ""}
          />
        </span>
        {name.includes("@") && <NetworkLogo pageId={name} />}
      </button>
      {repost && mainPage && (
        <button
          type="button"
          className={styles.main}
          aria-label={mainPage.pageId ?? ""}
          onClick={() => open(mainPage)}
        >
          <PageAvatar name={mainPage.pageId} picture={mainPage.links.profilePicture} />
        </button>
      )}
    </div>
  );
}
