import { Bloc } from "~/core/bloc";
import { wait } from "~/core/wait";
import { Player } from "./player";

type VideoPlayerEvent =
  /** From a screen that shows one video at a time: that one, if any, and those that may come next, the likeliest first. */
  | { type: "SingleViewInitial"; url: string | null; neighbours: readonly string[] }
  /** From a tile among others, as it comes into view and leaves it. The first one plays. */
  | { type: "BigTileInitial" | "BigTileDisposed"; url: string };

type VideoPlayerState =
  | { type: "VideoPlayerBlocInit" }
  | { type: "InitializedVideoPlayerInList" | "InitializedVideoPlayerInListError"; url: string }
  /** Who shows the player lets go of it. */
  | { type: "disposedVideoPlayer"; url: string };

const mostPlayers = 5;

/**
 * Owns the players of all network videos. Only what the latest request names has one, so there are never more than
 * `mostPlayers`, however fast the user moves on.
 */
export class VideoPlayerBloc extends Bloc<VideoPlayerEvent, VideoPlayerState> {
  #players: readonly Player[] = [];
  #tiles: readonly string[] = [];
  /** Counts the requests: one that comes back from waiting and isn't the latest any more, stops. */
  #generation = 0;

  constructor() {
    super({ type: "VideoPlayerBlocInit" }, { concurrent: true });
  }

  /** The player of a video, once it is ready. */
  playerOf(url: string | null): Player | null {
    return this.#players.find((player) => player.url === url && player.isReady) ?? null;
  }

  protected async *handle(event: VideoPlayerEvent) {
    if (event.type === "SingleViewInitial") {
      this.#tiles = [];
      yield* this.#prepare(event.url, event.neighbours);
      return;
    }
    const [playing = null] = this.#tiles;
    const others = this.#tiles.filter((url) => url !== event.url);
    this.#tiles = event.type === "BigTileInitial" ? [...others, event.url] : others;
    const [first = null] = this.#tiles;
    if (first !== playing) yield* this.#prepare(first, []);
  }

  async *#prepare(url: string | null, neighbours: readonly string[]): AsyncGenerator<VideoPlayerState> {
    const generation = ++this.#generation;
    const isLatest = () => generation === this.#generation;
    const wanted = [...new Set(url ? [url, ...neighbours] : neighbours)].slice(0, mostPlayers);
    yield* this.#keepOnly(wanted);
    for (const next of wanted) {
      if (!isLatest()) return;
      let player = await this.#open(next);
      if (!player && next === url && isLatest()) {
        // The others may hold what it needs.
        yield* this.#keepOnly([]);
        await wait(0.2);
        if (isLatest()) player = await this.#open(next);
      }
      if (!isLatest()) return;
      if (player) yield { type: "InitializedVideoPlayerInList", url: next };
      else if (next === url) {
        yield { type: "InitializedVideoPlayerInListError", url };
        return;
      }
      // The video on show comes first; the others load once it can't falter any more.
      if (next === url) await player?.reach("canplaythrough").catch(() => {});
    }
  }

  async *#keepOnly(urls: readonly string[]): AsyncGenerator<VideoPlayerState> {
    const leaving = this.#players.filter(({ url }) => !urls.includes(url));
    this.#players = this.#players.filter(({ url }) => urls.includes(url));
    for (const player of leaving) {
      player.dispose();
      yield { type: "disposedVideoPlayer", url: player.url };
    }
  }

  /** Null when the video can't be played, or isn't wanted any more. */
  async #open(url: string): Promise<Player | null> {
    let player = this.#players.find((player) => player.url === url);
    if (!player) {
      player = new Player(url);
      this.#players = [...this.#players, player];
    }
    try {
      await player.reach("loadedmetadata");
      return player;
    } catch {
      this.#players = this.#players.filter((other) => other !== player);
      player.dispose();
      return null;
    }
  }
}

export const videoPlayerBloc = new VideoPlayerBloc();
