import { type Infer, list, real, record, text } from "../record";
import { hrefAt } from "./links";

/** A sound's file and its cover, in this order; the address is each one's second link, whatever its relation. */
const file = record({ href: hrefAt(1).required() });

const item = record({
  musicName: text.required(),
  artistName: text.required(),
  duration: real.required(),
  contents: list(file.required(), { wrapped: true, onBadElement: "keep" }),
});

export const SoundsResponse = record({
  musicStatisticsResources: list(item, { wrapped: true, onBadElement: "fail" }),
});

/** A sound that a post or story in the making can use: one of the server's, or a file of the phone. */
export interface DubSmashSoundResponse {
  name: string | null;
  artist: string | null;
  soundUrl: string | null;
  coverUrl: string | null;
  duration: number | null;
  /** Paths of the fetched or chosen file and of its trimmed copy. */
  soundFile: string | null;
  modifiedSoundFile: string | null;
  isFromLocal: boolean;
}

export const sounds = (reply: Infer<typeof SoundsResponse>): DubSmashSoundResponse[] =>
  reply.musicStatisticsResources
    .filter(({ contents }) => contents.length >= 2)
    .map(({ musicName, artistName, duration, contents }) => ({
      name: musicName,
      artist: artistName,
      soundUrl: contents[0]!.href,
      coverUrl: contents[1]!.href,
      duration,
      soundFile: null,
      modifiedSoundFile: null,
      isFromLocal: false,
    }));
