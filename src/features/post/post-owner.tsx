import type { TablerIcon } from "@tabler/icons-react";
import IconBrandInstagram from "@tabler/icons-react/icons/IconBrandInstagram";
import IconBrandTelegram from "@tabler/icons-react/icons/IconBrandTelegram";
import IconBrandTiktok from "@tabler/icons-react/icons/IconBrandTiktok";
import IconBrandTwitter from "@tabler/icons-react/icons/IconBrandTwitter";
import IconBrandYoutube from "@tabler/icons-react/icons/IconBrandYoutube";
import { useState } from "react";
import type { Page } from "~/data/models/page";
import { profilePicture } from "~/data/profile-picture";
import { PageAvatar } from "~/ui/avatars/avatar-widget";
import { CustomAvatarWidget } from "~/ui/avatars/custom-avatar-widget";
import { openProfile } from "~/ui/destinations";
import { isOwnPost, type PostOnShow } from "./post-on-show";
import styles from "./post-owner.module.css";

/** The networks that pages were taken over from, as their names end. */
const networks: Record<string, TablerIcon> = {
  instagram: IconBrandInstagram,
  telegram: IconBrandTelegram,
  twitter: IconBrandTwitter,
  tiktok: IconBrandTiktok,
  youtube: IconBrandYoutube,
};

/** Whose post it is. For a repost also whose post it was: a first tap draws the two apart, a second opens one. */
export function PostOwner({ post, place }: PostOnShow) {
  const { page, mainPage, repost } = post.staticMetadata ?? {};
  const [isSpread, setSpread] = useState(!repost);
  const open = ({ pageId, links }: Page) => {
    if (!isSpread) return setSpread(true);
    const envType = place.env === "NULL" ? "FEED" : place.env;
    void openProfile({ pageId: pageId ?? "", links }, { envType, postId: post.postId });
  };
  if (!page) return null;
  const name = page.pageId ?? "";
  const Network = networks[name.split("@").at(-1)!];
  return (
    <div className={styles.owner} data-spread={repost ? isSpread : undefined}>
      <button type="button" aria-label={name} onClick={() => open(page)}>
        <span className={page.hasStory ? styles.story : undefined}>
          <CustomAvatarWidget
            name={name}
            url={(isOwnPost(post) ? profilePicture.link : page.links.profilePicture) ?? ""}
          />
        </span>
        {Network && (
          <span className={styles.network}>
            <Network size={14} />
          </span>
        )}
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
