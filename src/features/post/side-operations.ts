import { comments } from "./operations/comments";
import { insights } from "./operations/insights";
import { like } from "./operations/like";
import { products } from "./operations/products";
import { repost } from "./operations/repost";
import { similarImages } from "./operations/similar-images";
import { sound } from "./operations/sound";
import type { SideOperation } from "./post-on-show";

/** What stands in the column beside a post, from top to bottom. */
export const sideOperations: readonly SideOperation[] = [
  like,
  comments,
  repost,
  insights,
  sound,
  similarImages,
  products,
];
