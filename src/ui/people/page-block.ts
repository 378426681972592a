import { ask } from "~/core/ask";
import { limiter } from "~/core/limiter";
import { Notifier } from "~/core/notifier";
import { showFailure, showToast } from "~/core/toast";
import { type LoadedPage, relations } from "~/data/people/relations";
import { text } from "../texts";

const mostInARow = 2;
const restMs = 10_000;

/** Blocks and unblocks one page. Whoever turns it to and fro has to rest in between, and to stop in the end. */
export class PageBlock {
  readonly isBusy = new Notifier(false);
  #inARow = 0;
  #isResting = false;

  constructor(readonly page: LoadedPage) {}

  /** Whether it can be changed now. The user is told why not. */
  isOpen(): boolean {
    const tooOften = limiter.refuses(this);
    if (tooOften) showFailure(tooOften);
    if (tooOften || this.#inARow < mostInARow) return !tooOften;
    showToast(text("Please try again in 10 seconds."));
    if (!this.#isResting) setTimeout(() => this.#endRest(), restMs);
    this.#isResting = true;
    return false;
  }

  #endRest(): void {
    this.#inARow = 0;
    this.#isResting = false;
  }

  async set(isBlocked: boolean): Promise<void> {
    this.#inARow++;
    const outcome = await ask(
      (isBusy) => this.isBusy.set(isBusy),
      isBlocked ? relations.block(this.page) : relations.unblock(this.page),
    );
    if (outcome.ok) limiter.count(this);
    // Whoever has no connection may try as often as they like.
    else if (outcome.why === "offline") this.#inARow--;
  }
}
