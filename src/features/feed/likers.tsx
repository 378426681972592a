/*
 * Shows who liked a post, with the people coming from `likersOf` and the counts from the post
 * itself. Likes on the post and likes on its reposts are counted apart above the list, but only
 * when there are some of the latter.
 */
import IconHeartFilled from "@tabler/icons-react/icons/IconHeartFilled";
import IconRepeat from "@tabler/icons-react/icons/IconRepeat";
import { localDigits } from "~/core/translations";
import { likersOf } from "~/data/posts/people-of-post";
import type { Screens } from "~/ui/navigation/screens";
import { usePost } from "~/ui/posts/use-post";
import { PeopleOfPost } from "./people-of-post";
import styles from "./people-of-post.module.css";
import { text } from "./texts";

/** Who liked a post. */
export function Likers({ post }: Screens["likers"]) {
  // Taken from the hook, unlike the repost likes below, which are read from the post as it was
  // handed over.
  const { likeCount } = usePost(post);
  // Without metadata this is 0, and `0 > 0` leaves the header out.
  const repostLikeCount = post.dynamicMetadata?.repostLikeCount ?? 0;
  return (
    <PeopleOfPost
      title={text("Likes")}
      source={likersOf(post.postId)}
      header={
        repostLikeCount > 0 && (
          <dl className={styles.counts}>
            <div>
              <IconHeartFilled size={32} color="#e53935" />
              <dt>{text("Likes on this post")}</dt>
              <dd>{localDigits(likeCount)}</dd>
            </div>
            <div>
              <IconRepeat size={32} />
              <dt>{text("Likes on reposts")}</dt>
              <dd>{localDigits(repostLikeCount)}</dd>
            </div>
          </dl>
        )
      }
    />
  );
}
