import type { Notifier } from "~/core/notifier";
import { mapped } from "~/core/outcome";
import { api } from "~/core/server-address";
import { session } from "../account/session";
import { as, request } from "../http/request";
import { loadProfile } from "../people/profile";
import { postMade, storyMade } from "../posts/made-posts";
import { Post } from "../posts/post";
import { posts } from "../posts/posts";
import { StoryMetadata } from "../stories/story";
import { type Delivery, type Prepare, UploadJob } from "./upload-job";
import { type Upload, type UploadFile, uploads } from "./uploads";

/** What the author decides about a post. */
export interface PostDetails {
  title: string;
  isPrivate: boolean;
  preventComment: boolean;
  preventSave: boolean;
  preventRepost: boolean;
}

const ownPage = () => loadProfile(session().userName);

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

/** A failed upload makes room for the next one. Resolves with what the server has made of it. */
async function upload<Made>(
  slot: Notifier<Upload | null>,
  prepare: Prepare,
  delivery: Delivery<Made>,
): Promise<Made | null> {
  slot.value?.close();
  const job = new UploadJob(prepare, delivery);
  slot.set(job);
  const made = await job.ended;
  if (slot.value === job) slot.set(null);
  return made;
}

/**
 * Takes a post off the user's hands: it is sent and shown, whatever the user does meanwhile. Resolves when it has
 * arrived or was given up. `memory` is for one that goes on after the app was closed.
 */
export async function uploadPost(
  details: PostDetails,
  prepare: Prepare,
  memory: Pick<Delivery<Post>, "before" | "keepBefore"> = {},
): Promise<void> {
  const { title, isPrivate, preventComment, preventSave, preventRepost } = details;
  const isLikeThis = ({ staticMetadata }: Post) =>
    !staticMetadata?.repost && (staticMetadata?.title ?? "").trim() === title.trim();
  const post = await upload(uploads.post, prepare, {
    ...memory,
    send(files, options) {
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
      return request({
        ...options,
        method: "POST",
        url: api`me/new_post`,
        body: form(fields, files),
        read: as(Post),
      });
    },
    latest: async () =>
      mapped(await ownPage(), (page) => page.contentMetadataResources?.content.filter(isLikeThis) ?? []),
    idOf: ({ postId }) => postId,
  });
  if (!post) return;
  posts.add([post]);
  postMade.set(post);
}

/** The same for a story. */
export async function uploadStory(prepare: Prepare): Promise<void> {
  const story = await upload(uploads.story, prepare, {
    send: (files, options) =>
      request({
        ...options,
        method: "POST",
        url: api`me/new_story`,
        body: form({ ...noPlace, filterArguments: sizes(files) }, files),
        read: as(StoryMetadata),
      }),
    latest: async () => mapped(await ownPage(), (page) => page.storyResources?.content ?? []),
    idOf: ({ storyId }) => storyId,
  });
  if (story) storyMade.set(story);
}
