import type { PostOrder } from "../posts/subject-posts";
import { clientMetadata } from "./app-metadata";
import type { ClientMetadata } from "./client-metadata";

type Lists = keyof NonNullable<ClientMetadata["selectTabIndex"]>;

/** Which posts the server wants to be seen first of a hashtag or sound that was opened from one of these lists. */
export const firstOrder = (list: Lists): PostOrder =>
  clientMetadata.value.selectTabIndex?.[list] === "hottest" ? "week" : "latest";
