import { mapped } from "~/core/outcome";
import { api } from "~/core/server-address";
import { as, request } from "../http/request";
import type { Kind } from "../outbox/kind";
import { saysTheSame } from "../outbox/says-the-same";
import { postMade, storyMade } from "../posts/made-posts";
import { loadOwnLatest } from "../posts/own-latest";
import { type Content, Post } from "../posts/post";
import { posts } from "../posts/posts";
import { stories } from "../stories/stories";
import { StoryMetadata } from "../stories/story";
import type { Publication, UploadFile } from "./uploads";

/** What the author decides about a post. */
export interface PostDetails {
  title: string;
  isPrivate: boolean;
  preventComment: boolean;
  preventSave: boolean;
  preventRepost: boolean;
}

export interface SentPost<Items = unknown> extends Publication<Items> {
  readonly details: PostDetails;
}

const sizes = (files: readonly UploadFile[]): string =>
  `[${files
    .map(({ width, height }) => JSON.stringify({ commandName: null, ratio: { width, height } }))
    .join(", ")}]`;

const noPlace = { latitude: "0.0", longitude: "0.0" };

function form(fields: Record<string, string | boolean>, files: readonly UploadFile[]): FormData {
  const body = new FormData();
  for (const [name, value] of Object.entries(fields)) body.append(name, String(value));
  for (const { file } of files) {
    body.append("contents", new Blob([file], { type: "application/octet-stream" }), file.name);
  }
  return body;
}

/** The still of a clip isn't shown for itself. */
const shownFiles = (files: readonly UploadFile[]): readonly UploadFile[] =>
  files.filter((_, index) => !files[index + 1]?.file.type.startsWith("video/"));

const hasSize = ({ displayWidth, displayHeight }: Content, { width, height }: UploadFile): boolean =>
  displayWidth === Math.round(width) && displayHeight === Math.round(height);

/** Whether the server shows these files. Without their very bytes, which it may have changed, others may look alike. */
function showsFiles(contents: readonly Content[], files: readonly UploadFile[]): boolean | "perhaps" {
  if (contents.length !== files.length) return false;
  if (!files.every((file, index) => hasSize(contents[index]!, file))) return false;
  return files.every(({ file }, index) => contents[index]!.size === file.size) || "perhaps";
}

/** The server shows what it was sent only after it has worked on it. */
const patienceSeconds = 60;

export const newPost: Kind<SentPost, Post> = {
  name: "post",
  lane: () => "",
  send({ details, files }, options) {
    const { title, isPrivate, preventComment, preventSave, preventRepost } = details;
    const fields = {
      title,
      ...noPlace,
      filterArguments: sizes(files),
      preventComment,
      preventSave,
      preventRepost,
      isPublic: !isPrivate,
      shopTags: "[]",
    };
    const body = form(fields, files);
    return request({ ...options, method: "POST", url: api`me/new_post`, body, read: as(Post) });
  },
  latest: async () => mapped(await loadOwnLatest(), ({ posts }) => ({ items: posts, more: null })),
  idOf: ({ postId }) => postId,
  timeOf: ({ staticMetadata }) => staticMetadata?.creationTimestamp ?? null,
  isOf({ staticMetadata }, { details, files }) {
    const { title, repost, contents } = staticMetadata ?? {};
    return !repost && saysTheSame(title, details.title) && showsFiles(contents ?? [], shownFiles(files));
  },
  patienceSeconds,
  arrived(post) {
    posts.add([post]);
    postMade.set(post);
  },
  remove: posts.remove,
};

export const newStory: Kind<Publication, StoryMetadata> = {
  name: "story",
  lane: () => "",
  send: ({ files }, options) =>
    request({
      ...options,
      method: "POST",
      url: api`me/new_story`,
      body: form({ ...noPlace, filterArguments: sizes(files) }, files),
      read: as(StoryMetadata),
    }),
  latest: async () => mapped(await loadOwnLatest(), ({ stories }) => ({ items: stories, more: null })),
  idOf: ({ storyId }) => storyId,
  timeOf: ({ staticStoryMetadata }) => staticStoryMetadata?.creationTimestamp ?? null,
  // Several files become a story each.
  isOf: ({ staticStoryMetadata }, { files }) =>
    showsFiles(staticStoryMetadata?.contents ?? [], shownFiles(files).slice(0, 1)),
  patienceSeconds,
  arrived: (story) => storyMade.set(story),
  remove: ({ storyId }) => stories.remove(storyId ?? ""),
};
