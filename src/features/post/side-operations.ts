import { comments } from "./operations/comments";
import { like } from "./operations/like";
import { repost } from "./operations/repost";
import type { SideOperation } from "./post-on-show";

/** What stands in the column beside a post, from top to bottom. */
export const sideOperations: readonly SideOperation[] = [like, comments, repost];
