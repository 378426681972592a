import { repostersOf } from "~/data/posts/people-of-post";
import type { Screens } from "~/ui/navigation/screens";
import { PeopleOfPost } from "./people-of-post";
import { text } from "./texts";

/** Who reposted a post. */
export const Reposters = ({ post }: Screens["reposters"]) => (
  <PeopleOfPost title={text("Reposts")} source={repostersOf(post.postId)} />
);
