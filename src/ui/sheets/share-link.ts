import { showToast } from "~/core/toast";
import { text } from "../texts";

/** Hands an address to another app of the phone. A browser that can't do that copies it. */
export async function shareLink(link: string): Promise<void> {
  if (navigator.share) {
    // The user may turn away from the sheet.
    await navigator.share({ title: text("Share link"), text: link }).catch(() => {});
  } else {
    await navigator.clipboard.writeText(link);
    showToast(text("Link copied"));
  }
}
