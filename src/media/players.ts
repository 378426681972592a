import { Notifier } from "~/core/notifier";
import { wait } from "~/core/wait";
import { Player } from "./player";

const mostPlayers = 5;

/**
 * Owns the players of all network videos. Only what was asked for last has one, so there are never more than
 * `mostPlayers`, however fast the user moves on.
 */
export class Players {
  /** Told when a player has got ready, has gone or has failed. */
  readonly changed = new Notifier<void>(undefined);
  #players: readonly Player[] = [];
  #tiles: readonly string[] = [];
  readonly #leaving = new Set<string>();
  /** The video on show, where it can't be played. */
  #failed: string | null = null;
  /** The latest request: one that comes back from waiting and isn't the latest any more, stops. */
  #request: object | null = null;

  /** The player of a video, once it is ready. */
  playerOf(url: string | null): Player | null {
    return this.#players.find((player) => player.url === url && player.isReady) ?? null;
  }

  /** The video on show can't be played, or has broken off. It is tried again when it is asked for again. */
  hasFailed(url: string | null): boolean {
    return url !== null && (url === this.#failed || this.playerOf(url)?.element.error != null);
  }

  /** For a screen with one video at a time: that one, if any, and those that may come next, the likeliest first. */
  async show(url: string | null, neighbours: readonly string[]): Promise<void> {
    this.#tiles = [];
    await this.#prepare(url, neighbours);
  }

  /** A tile among others has come into view. The first one plays. */
  enterTile(url: string): Promise<void> {
    this.#leaving.delete(url);
    return this.#playFirst([...new Set([...this.#tiles, url])]);
  }

  /** Its player goes a moment later: that takes time, which a list needs while it is scrolled. */
  async leaveTile(url: string): Promise<void> {
    this.#leaving.add(url);
    await wait(0.2);
    if (this.#leaving.delete(url)) await this.#playFirst(this.#tiles.filter((other) => other !== url));
  }

  async #playFirst(tiles: readonly string[]): Promise<void> {
    const [playing = null] = this.#tiles;
    const [first = null] = tiles;
    this.#tiles = tiles;
    if (first !== playing) await this.#prepare(first, []);
  }

  async #prepare(url: string | null, neighbours: readonly string[]): Promise<void> {
    const request = {};
    const isLatest = () => this.#request === request;
    this.#request = request;
    this.#failed = null;
    const wanted = [...new Set(url ? [url, ...neighbours] : neighbours)].slice(0, mostPlayers);
    this.#keepOnly(wanted);
    for (const next of wanted) {
      let player = await this.#open(next);
      if (!player && next === url && isLatest()) {
        // The others may hold what it needs.
        this.#keepOnly([]);
        await wait(0.2);
        if (isLatest()) player = await this.#open(next);
      }
      if (!isLatest()) return;
      if (!player && next === url) this.#failed = url;
      this.changed.notify();
      if (this.#failed) return;
      // The video on show comes first; the others load once it can't falter any more.
      if (next === url) await player?.reach("canplaythrough").catch(() => {});
      if (!isLatest()) return;
    }
  }

  #keepOnly(urls: readonly string[]): void {
    const leaving = this.#players.filter(({ url }) => !urls.includes(url));
    this.#players = this.#players.filter(({ url }) => urls.includes(url));
    for (const player of leaving) player.dispose();
    this.changed.notify();
  }

  /** Null when the video can't be played, or isn't wanted any more. */
  async #open(url: string): Promise<Player | null> {
    let player = this.#players.find((player) => player.url === url);
    if (!player) {
      player = new Player(url);
      player.on("error", () => this.changed.notify());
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

export const players = new Players();
