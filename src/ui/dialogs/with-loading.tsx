import type { ReactNode } from "react";
import { noAnswer } from "~/core/outcome";
import { showFailure } from "~/core/toast";
import { text } from "../first-texts";
import { Spinner } from "../loading/spinner";
import { type Opened, open, openScreen } from "../navigation/navigation";

/** Work that ends sooner is over before a dialog could be read. */
const patienceMs = 100;

/** Keeps the user waiting until the work has ended, well or badly. */
export async function withLoading<Result>(work: Promise<Result>): Promise<Result> {
  const show = () => open("dialog", () => <Spinner />, { dismissible: false, label: text("Loading") });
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

/** What the user asked for, once its code has loaded. Where that fails, the user is told, and null comes back. */
export async function whenLoaded<Code>(code: Promise<Code>): Promise<Code | null> {
  try {
    return await withLoading(code);
  } catch (error) {
    reportError(error);
    showFailure(noAnswer);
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
