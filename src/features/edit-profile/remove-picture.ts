import { showFailure } from "~/core/toast";
import { ownPage } from "~/data/people/own-page";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import { text } from "./texts";

/** Deletes the user's picture once they are sure. False where it stays. */
export async function removePicture(): Promise<boolean> {
  let isGone = false;
  const remove = async () => {
    const outcome = await ownPage.removePicture();
    isGone = outcome.ok;
    if (!outcome.ok) showFailure(outcome);
  };
  const question = text("Do you want to remove your profile picture?");
  await confirm({ question, accept: text("Remove picture"), act: remove });
  return isGone;
}
