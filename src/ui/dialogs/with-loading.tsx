import type { ReactNode } from "react";
import { whyMissing } from "~/core/missing-code";
import { showFailure } from "~/core/toast";
import { text } from "../first-texts";
import { Spinner } from "../loading/spinner";
import { type Opened, open, openScreen, useBack } from "../navigation/navigation";

/** Work that ends sooner is over before a dialog could be read. */
const patienceMs = 100;

/** Keeps the user waiting until the work has ended, well or badly. Back does nothing else than `onBack`. */
export async function withLoading<Result>(work: Promise<Result>, onBack = () => {}): Promise<Result> {
  const options = { dismissible: false, label: text("Loading") };
  const show = () => open("dialog", () => <Waiting onBack={onBack} />, options);
  let dialog: ReturnType<typeof show> | undefined;
  const waiting = setTimeout(() => {
    dialog = show();
    // A link to what stands already closes it, too.
    void dialog.closed.then(onBack);
  }, patienceMs);
  try {
    return await work;
  } finally {
    clearTimeout(waiting);
    dialog?.close();
  }
}

function Waiting({ onBack }: { onBack: () => void }) {
  useBack(() => {
    onBack();
    return true;
  });
  return <Spinner />;
}

/** Turns away from what was asked for last. */
let turnAway = () => {};

/**
 * What the user asked for, once its code has loaded. Null comes back where that fails, which the user is told, where they
 * turn back, since on a dead line it may take minutes, and where they ask for something else, such as by a link, or once
 * more for the same: only the last opens.
 */
export async function whenLoaded<Code>(code: Promise<Code>): Promise<Code | null> {
  turnAway();
  const { promise: turnedBack, resolve } = Promise.withResolvers<null>();
  turnAway = () => resolve(null);
  try {
    return await withLoading(Promise.race([code, turnedBack]), turnAway);
  } catch (error) {
    reportError(error);
    void whyMissing().then(showFailure);
    return null;
  }
}

/** Opens a screen whose code loads on first use: `openWhenLoaded(async () => <Profile />)` with the import inside. */
export async function openWhenLoaded(
  load: () => Promise<ReactNode>,
  options?: Parameters<typeof openScreen>[1],
): Promise<Opened<void> | undefined> {
  const screen = await whenLoaded(load());
  return screen ? openScreen(screen, options) : undefined;
}
