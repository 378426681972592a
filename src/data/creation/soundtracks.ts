import { mapped, type Outcome } from "~/core/outcome";
import { api } from "~/core/server-address";
import { as, request, sessionRequest } from "../http/request";
import { hrefAt } from "../links";
import { type Infer, list, real, record, text } from "../record";

/** A sound's file and its cover, in this order; the address is each one's second link, whatever its relation. */
const SoundFile = record({ href: hrefAt(1).required() });

const OfferedSound = record({
  musicName: text.required(),
  artistName: text.required(),
  duration: real.required(),
  contents: list(SoundFile.required(), { wrapped: true }),
});

export const SoundtracksResponse = record({
  musicStatisticsResources: list(OfferedSound, { wrapped: true, required: true }),
});

/** A sound that the server offers for a post or story in the making. */
export interface Soundtrack {
  name: string | null;
  artist: string | null;
  soundUrl: string | null;
  coverUrl: string | null;
  /** In seconds. */
  duration: number | null;
}

export const toSoundtracks = (reply: Infer<typeof SoundtracksResponse>): Soundtrack[] =>
  reply.musicStatisticsResources
    .filter(({ contents }) => contents.length >= 2)
    .map(({ musicName, artistName, duration, contents }) => ({
      name: musicName,
      artist: artistName,
      soundUrl: contents[0]!.href,
      coverUrl: contents[1]!.href,
      duration,
    }));

const load = async (url: string): Promise<Outcome<readonly Soundtrack[]>> =>
  mapped(await sessionRequest({ url, read: as(SoundtracksResponse) }), toSoundtracks);

/** Sounds to choose from for a post in the making. */
export const soundtracks = {
  hottest: () => load(api`musics/get_hottest_musics`),
  named: (typed: string) => load(api`musics/suggest-by-name/${typed}`),
  /** Names that the user may be about to type. A refusal doesn't take the user away from the post. */
  suggest: (typed: string): Promise<Outcome<readonly string[]>> =>
    request({ url: api`search/musics/suggest/${typed}`, read: as(list(text, { required: true })) }),
};
