import type { Post } from "./world";

/** A post with what is given, and otherwise as one that was just published. */
export const newPost = (known: Partial<Post> & Pick<Post, "id" | "author" | "title" | "contents">): Post => ({
  tags: [],
  createdAt: Date.now(),
  sounds: known.contents.map(() => null),
  topic: null,
  alsoOn: null,
  accent: null,
  products: [],
  isPublic: true,
  preventComment: false,
  preventRepost: false,
  preventSave: false,
  privacyChangedAt: 0,
  repostOf: null,
  views: 0,
  shares: 0,
  comments: [],
  ...known,
});

/** The same post once more, on another page. */
export function newRepost(original: Post, id: string, author: string, createdAt = Date.now()): Post {
  const { title, contents, sounds, topic, alsoOn, accent, products } = original;
  const shown = { title, contents, sounds, topic, alsoOn, accent, products };
  return newPost({ ...shown, id, author, createdAt, repostOf: original.id });
}
