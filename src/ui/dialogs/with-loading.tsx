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

/**
 * What the user asked for, once its code has loaded. Null comes back where that fails, which the user is told, and where
 * they turn back: on a dead line it may take minutes.
 */
export async function whenLoaded<Code>(code: Promise<Code>): Promise<Code | null> {
  const { promise: turnedBack, resolve } = Promise.withResolvers<null>();
  try {
    return await withLoading(Promise.race([code, turnedBack]), () => resolve(null));
  } catch (error) {
    reportError(error);
    void whyMissing().then(showFailure);
    return null;
  }
}

let isOpening = false;

/**
 * Opens a screen whose code loads on first use: `openWhenLoaded(async () => <Profile />)` with the import inside. A
 * second tap in the meantime opens nothing.
 */
export async function openWhenLoaded(
  load: () => Promise<ReactNode>,
  options?: Parameters<typeof openScreen>[1],
): Promise<Opened<void> | undefined> {
  if (isOpening) return;
  isOpening = true;
  const screen = await whenLoaded(load());
  isOpening = false;
  return screen ? openScreen(screen, options) : undefined;
}
