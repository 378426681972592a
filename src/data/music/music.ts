import { mapped, type Outcome } from "~/core/outcome";
import type { ListPage, ListSource } from "~/core/paged-list";
import { api } from "~/core/server-address";
import { storageKey } from "~/core/storage-keys";
import { Turns } from "~/core/turns";
import { hearOf } from "../account/acts";
import { Interaction } from "../account/interaction";
import { savedMusics } from "../account/interaction-sets";
import { setInteraction } from "../account/set-interaction";
import { selectBigTileImageUrl } from "../client/media-address";
import { listPages } from "../http/list-pages";
import { replyCopy } from "../http/reply-copies";
import { as, request, sessionRequest } from "../http/request";
import { links } from "../links";
import { listInserted } from "../posts/list-insertions";
import { type PostPage, takePosts } from "../posts/load-posts";
import { Content, Post, Tag } from "../posts/post";
import { posts } from "../posts/posts";
import { type Infer, integer, list, real, record, text } from "../record";

/** A sound that people put under their posts. What only some replies tell is absent in the others. */
export const Sound = record({
  musicId: text,
  musicName: text,
  artistName: text,
  /** In seconds. */
  duration: real,
  /** The sound's file comes first, its cover second, each under `original`. */
  contents: list(Content, { wrapped: true }),
  /** Some of the posts that use it. */
  posts: list(Post, { wrapped: true }).as("contentMetadataResources"),
  musicPostsCount: integer,
  musicSubscribersCount: integer,
  tags: list(Tag),
  savedTimestampUuid: text,
  links,
});
export type Sound = Infer<typeof Sound>;

export const soundUrl = ({ contents }: Sound): string | null => contents[0]?.links.original ?? null;
export const coverUrl = ({ contents }: Sound): string | null => selectBigTileImageUrl(contents[1]?.links);

/** A sound's own page: the sound, and posts that use it. */
export const SoundPageResponse = record({
  sound: Sound.as("musicStatisticsResource"),
  posts: list(Post, { wrapped: true }).as("contentMetadataResources"),
  links,
});

export interface SoundPage extends PostPage {
  sound: Sound | null;
}

export const toSoundPage = ({ sound, posts, links }: Infer<typeof SoundPageResponse>): SoundPage => ({
  sound,
  items: takePosts(posts),
  more: links.more,
});

/** A reply without its list can't be read. */
const listed = list(Sound, { wrapped: true, required: true });
const TrendingSounds = record({ sounds: listed.as("trendingMusicsItemResponseResources"), links });
export const NewestSounds = record({ sounds: listed.as("newestMusicsItemResponseResources"), links });
export const SavedSounds = record({
  sounds: list(Sound, { wrapped: true }).as("savedMusicMetadataResources"),
  links,
});

const savedUrl = () => api`me/get_saved_musics`;
const savedCopy = replyCopy(storageKey("dBKeySavedMusic"), SavedSounds);

function takeSounds({ sounds }: Infer<typeof SavedSounds>): readonly Sound[] {
  posts.add(sounds.flatMap((sound) => sound.posts));
  return sounds;
}
const keyOf = ({ musicId }: Sound): string => musicId ?? "";

const toSavedPage = ({ sounds, links }: Infer<typeof SavedSounds>): ListPage<Sound> => ({
  items: sounds,
  more: links.more,
});

const orders = {
  latest: (musicId: string) => api`musics/get_latest_contents/${musicId}`,
  week: (musicId: string) => api`musics/get_hottest_contents/week/${musicId}`,
};

const turns = new Turns();

/** Sounds, and what the user does with them. */
export const music = {
  trending: (): ListSource<Sound> => ({
    url: api`trending/get_trending_musics`,
    load: listPages(TrendingSounds, takeSounds, request),
    keyOf,
  }),
  newest: (): ListSource<Sound> => ({
    url: api`trending/get_newest_musics`,
    load: listPages(NewestSounds, takeSounds, request),
    keyOf,
  }),
  saved: (): ListSource<Sound> => ({
    url: savedUrl(),
    load: async (url) => {
      const read = url === savedUrl() ? savedCopy.keep : as(SavedSounds);
      const page = mapped(await request({ url, read }), toSavedPage);
      if (page.ok) void hearOf(savedMusics, page.value.items.map(keyOf));
      return page;
    },
    keyOf,
  }),
  /** What the list of saved sounds last began with, for a start without a connection. */
  async keptSaved(): Promise<ListPage<Sound> | null> {
    const kept = await savedCopy.get();
    if (!kept) return null;
    const { items, more } = toSavedPage(kept);
    return { items: items.filter((sound) => savedMusics.has(keyOf(sound))), more };
  },

  /** The latest posts that use a sound, or the liveliest of a week. Further ones are a usual list of posts. */
  load: async (musicId: string, order: keyof typeof orders = "latest"): Promise<Outcome<SoundPage>> =>
    mapped(await request({ url: orders[order](musicId), read: as(SoundPageResponse) }), toSoundPage),

  /** Puts a sound among the saved ones, `savedMusics`, or takes it off them. */
  async setSaved(sound: Sound, isSaved: boolean): Promise<Outcome> {
    const musicId = keyOf(sound);
    const set = () =>
      setInteraction(savedMusics, musicId, isSaved, (save) =>
        save
          ? sessionRequest({
              method: "POST",
              url: api`me/remove_saved_music`,
              body: { creationTimestampUuid: save.creationTimestampUuid, musicId },
              success: [200, 404],
            })
          : sessionRequest({
              method: "POST",
              url: api`me/add_saved_music`,
              body: { musicId },
              read: as(Interaction),
            }),
      );
    const outcome = await turns.take(musicId, set);
    if (outcome.ok && isSaved) listInserted.set({ type: "savedMusic", music: sound });
    return outcome;
  },
};
