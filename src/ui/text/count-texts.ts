/*
 * Words a count for display: exactly 1 has its own text, other numbers, 0 included, are shortened
 * first.
 */
import { shortCount } from "~/core/short-count";
import { text } from "../texts";

export const postCount = (count: number): string =>
  count === 1 ? text("1 post") : text("{count} posts", { count: shortCount(count) });

export const followerCount = (count: number): string =>
  count === 1 ? text("1 follower") : text("{count} followers", { count: shortCount(count) });
