import type { Kind, Prepare } from "~/data/outbox/kind";
import { outbox } from "~/data/outbox/outbox";
import type { Post } from "~/data/posts/post";
import type { StoryMetadata } from "~/data/stories/story";
import * as publish from "~/data/uploads/publish";
import type { Publication, UploadFile } from "~/data/uploads/uploads";
import type { DraftItem } from "~/media/draft-item";
import { PostFiles } from "~/media/post-files";
import type { CreateFlow } from "../create-flow";

type Items = readonly DraftItem[];

const mostMegabytes = 30;

const isUsable = ({ file, width, height }: UploadFile): boolean =>
  width > 0 && height > 0 && Number((file.size / 1e6).toFixed(2)) <= mostMegabytes;

/**
 * Gives a file a size that no other has, by which it is known again on the server: the same photo may come from another
 * phone, too. Videos may hold such an empty box, and what follows a picture's end is no part of it.
 */
function withOwnSize(one: UploadFile): UploadFile {
  const box = new Uint8Array(8 + Math.random() * 4000);
  new DataView(box.buffer).setUint32(0, box.length);
  box.set(new TextEncoder().encode("free"), 4);
  const { file } = one;
  return { ...one, file: new File([file, box], file.name, { type: file.type }) };
}

/** Files that were made once stay: a start goes on with them. `making` may have begun already. */
const prepareWith =
  <Sent extends Publication<Items>>(making?: PostFiles): Prepare<Sent> =>
  async (sent, onProgress, signal) => {
    const files = await (making ?? new PostFiles(sent.items!)).take(onProgress, signal);
    return files.length > 0 && files.every(isUsable)
      ? { ...sent, items: null, files: files.map(withOwnSize) }
      : null;
  };

export const newPost: Kind<publish.SentPost<Items>, Post> = { ...publish.newPost, prepare: prepareWith() };
export const newStory: Kind<Publication<Items>, StoryMetadata> = {
  ...publish.newStory,
  prepare: prepareWith(),
};

/** Resolves when the device has a copy. Its files may be in the making already. */
export async function sendPost(flow: CreateFlow, items: Items, making: PostFiles): Promise<void> {
  const post = { details: flow.postDetails, items, files: [] };
  await outbox.send(newPost, post, prepareWith(making), await flow.handOver());
}

/** The same for a story. */
export async function sendStory(flow: CreateFlow, items: Items, making: PostFiles): Promise<void> {
  await outbox.send(newStory, { items, files: [] }, prepareWith(making), await flow.handOver());
}
