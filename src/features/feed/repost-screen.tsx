import { ApiUrl } from "~/core/api-url";
import { text } from "~/core/translations";
import { postRepository } from "~/data/api/post-repository";
import { byPage, PeopleOfPost } from "./people-of-post";

/** Who reposted a post. */
export const RepostScreen = ({ postId }: { postId: string }) => (
  <PeopleOfPost
    title={text("Repost")}
    url={ApiUrl.getRePost(postId)}
    load={async (url) => {
      const reply = await postRepository.getReposts(url);
      return reply && byPage(reply.reposts?.content ?? [], reply.links);
    }}
  />
);
