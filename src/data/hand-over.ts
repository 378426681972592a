/*
 * Carries a post or story from the user's hands to the server. `upload` puts a job in the slot
 * that screens watch, waits for its end and empties the slot; the two exported functions tell the
 * job how to send, how to read what the account's page has now, and how to tell one item from
 * another. What was made is then announced through `postMade` or `storyMade`.
 */
import { ApiUrl } from "~/core/api-url";
import type { Notifier } from "~/core/notifier";
import { profileRepository } from "./api/profile-repository";
import { type PostDetails, uploadRepository } from "./api/upload-repository";
import { postMade, storyMade } from "./made-posts";
import { posts } from "./posts";
import { session } from "./session";
import { type Delivery, type Prepare, UploadJob } from "./upload-job";
import { type Upload, uploads } from "./uploads";

async function ownPage() {
  const page = await profileRepository.getProfileRecent(ApiUrl.profile(session().userName), true);
  // Null stands for a page that couldn't be read, unlike an empty list, which says that nothing is
  // there.
  return typeof page === "object" ? page : null;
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
  // Null when the upload was given up; then nothing is added or announced.
  const made = await job.ended;
  // A closed job ends only after the next one has taken the slot. Without the comparison it would
  // clear its successor.
  if (slot.value === job) slot.set(null);
  return made;
}

/** Takes a post off the user's hands: it is sent and shown, whatever the user does meanwhile. */
export async function uploadPost(details: PostDetails, prepare: Prepare): Promise<void> {
  const post = await upload(uploads.post, prepare, {
    send: (files, options) => uploadRepository.newPost(details, files, options),
    async latest() {
      const page = await ownPage();
      return (
        page &&
        (page.contentMetadataResources?.content ?? []).filter(({ staticMetadata }) => {
          const { title, repost } = staticMetadata ?? {};
          // Narrows the page to posts that may be this one. Blanks around the title don't matter,
          // so "Sunrise " matches "Sunrise", and a repost with the same title is left out.
          return !repost && (title ?? "").trim() === details.title.trim();
        })
      );
    },
    idOf: ({ postId }) => postId,
  });
  if (!post) return;
  // Comes before the announcement, so that listeners find the post among `posts`.
  posts.add([post]);
  postMade.set(post);
}

/** The same for a story. */
export async function uploadStory(prepare: Prepare): Promise<void> {
  const story = await upload(uploads.story, prepare, {
    send: uploadRepository.newStory,
    async latest() {
      const page = await ownPage();
      // Stories have no title to compare, so all of them are handed over.
      return page && (page.storyResources?.content ?? []);
    },
    idOf: ({ storyId }) => storyId,
  });
  if (story) storyMade.set(story);
}
