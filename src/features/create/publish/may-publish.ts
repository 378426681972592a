import { showToast } from "~/core/toast";
import type { hasAcceptedPostAgreement } from "~/data/account/account-values";
import { box } from "~/data/session/session";
import { isUploading } from "~/data/uploads/uploads";
import { ensureSignedIn } from "~/ui/navigation/sign-in-gate";
import { text } from "../texts";

const busy = {
  post: () => text("Your last post is still being published. Please wait a moment."),
  story: () => text("Your last story is still being published. Please wait a moment."),
};

/** False, and the user is told so, while one of these is on its way: a new one has to wait. */
export function isRoadFree(...kinds: readonly (keyof typeof busy)[]): boolean {
  const kind = kinds.find(isUploading);
  if (kind) showToast(busy[kind]());
  return !kind;
}

/**
 * Whether something can be sent now: the user is signed in, and has agreed to how it is sent. That is asked once for each
 * account.
 */
export async function mayPublish(
  agreement: typeof hasAcceptedPostAgreement,
  agree: () => Promise<boolean>,
): Promise<boolean> {
  if (!(await ensureSignedIn())) return false;
  if (box().get(agreement)) return true;
  const agrees = await agree();
  if (agrees) box().put(agreement, true);
  return agrees;
}
