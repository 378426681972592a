/*
 * Shows the people who liked a post, loading them page by page from the address made of its id.
 * The counts come in as props and aren't loaded here. They are split into two rows above the list
 * only if reposts have received likes, since otherwise there is nothing to tell apart.
 */
import IconHeartFilled from "@tabler/icons-react/icons/IconHeartFilled";
import IconRepeat from "@tabler/icons-react/icons/IconRepeat";
import { ApiUrl } from "~/core/api-url";
import { localDigits, text } from "~/core/translations";
import { postRepository } from "~/data/api/post-repository";
import { byPage, PeopleOfPost } from "./people-of-post";
import styles from "./people-of-post.module.css";

interface LikeListProps {
  postId: string;
  likeCount: number;
  /** Likes that reposts of the post have received. */
  repostLikeCount: number;
}

/** Who liked a post. */
export function LikeList({ postId, likeCount, repostLikeCount }: LikeListProps) {
  return (
    <PeopleOfPost
      title={text("Likes")}
      url={ApiUrl.getLike(postId)}
      load={async (url) => {
        const reply = await postRepository.getLikes(url);
        // An empty reply is handed on as it is, whereas a reply without likes becomes a page with
        // no people.
        return reply && byPage(reply.likes?.content ?? [], reply.links);
      }}
      header={
        repostLikeCount > 0 && (
          <dl className={styles.counts}>
            <div>
              <IconHeartFilled size={32} color="#e53935" />
              <dt>{text("Likes by Main Post")}</dt>
              <dd>{localDigits(likeCount)}</dd>
            </div>
            <div>
              <IconRepeat size={32} />
              <dt>{text("Likes by Repost")}</dt>
              <dd>{localDigits(repostLikeCount)}</dd>
            </div>
          </dl>
        )
      }
    />
  );
}
