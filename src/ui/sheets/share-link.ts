import { showError } from "~/core/show-error";
import { showToast } from "~/core/toast";
import { text } from "../texts";

/** Hands an address to another app of the phone. A browser that can't do that copies it. */
export async function shareLink(link: string): Promise<void> {
  // The user may turn away from the sheet.
  if (navigator.share) return navigator.share({ title: text("Share link"), text: link }).catch(() => {});
  await navigator.clipboard.writeText(link).then(() => showToast(text("Link copied")), showError);
}
