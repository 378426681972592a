import type { Outcome } from "./outcome";
import { showFailure } from "./toast";

/** Keeps a button busy until the server has answered, and tells the user of a failure: `ask(setBusy, music.save(sound))`. */
export async function ask<Answer extends Outcome<unknown>>(
  setBusy: (isBusy: boolean) => void,
  request: Promise<Answer>,
): Promise<Answer> {
  setBusy(true);
  const outcome = await request;
  setBusy(false);
  if (!outcome.ok) showFailure(outcome);
  return outcome;
}
