/*
 * Shapes a person and a post into the plain objects that replies carry. A few fields come from the
 * arguments and the rest are fixed at zero, false or empty. The caller hands in the post's author,
 * so nothing is looked up here, and the author's page is nested in the post's static half.
 */
import type { Person, Post } from "./world";

/** The address that the sample server gives for itself; the gateway turns it into the app's own. */
export const base = "https://sample.invalid";

export type Link = { rel: string; href: string };
/**
 * The path goes in as it stands, so a template at its end keeps its braces.
 */
export const api = (rel: string, path: string): Link => ({ rel, href: `${base}/api/v1/${path}` });

export const pageView = (person: Person) => ({
  pageId: person.name,
  title: person.title,
  isPublic: person.isPublic,
  hasBlockedByUser: false,
  hasStory: false,
  followStatus: 0,
  score: 0,
  scoreTotal: 0,
  links: [api("recent", `pages/get_latest_contents/${person.name}{?pageSize,nextToken}`)],
});

export const postView = (post: Post, author: Person) => ({
  postId: post.id,
  staticMetadata: {
    page: pageView(author),
    title: post.title,
    creationTimestamp: post.createdAt,
    contentType: "TEXT",
    isPublic: true,
    preventComment: false,
    preventRepost: false,
    preventSave: false,
    repost: false,
    contents: { content: [], links: [] },
    contentCount: 0,
    links: [],
  },
  dynamicMetadata: {
    viewCount: 0,
    likeCount: post.likes.size,
    commentCount: 0,
    repostCount: 0,
    repostLikeCount: 0,
    links: [],
  },
  links: [],
});
