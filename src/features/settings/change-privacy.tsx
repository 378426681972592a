import { useState } from "react";
import type { Outcome } from "~/core/outcome";
import { failureText } from "~/core/toast";
import { ownPage } from "~/data/people/own-page";
import { CornerButton } from "~/ui/buttons/action-buttons";
import { showAlertDialog } from "~/ui/dialogs/alert-dialog";
import { text } from "./texts";

/** Asks how much of the page is to change, changes it, and says how that went. */
export const changePrivacy = (toPublic: boolean) =>
  showAlertDialog(({ close }) => <ChangePrivacy toPublic={toPublic} close={close} />, {
    title: toPublic ? text("Switch to a public account?") : text("Switch to a private account?"),
  });

type Scope = "page" | "page and posts";

function ChangePrivacy({ toPublic, close }: { toPublic: boolean; close: () => void }) {
  const [asked, setAsked] = useState<Scope | null>(null);
  const change = async (scope: Scope) => {
    setAsked(scope);
    const outcome = await ownPage.setPublic(toPublic, scope === "page and posts");
    close();
    showResult(resultText(outcome, toPublic));
  };
  const choice = (scope: Scope) => ({
    busy: asked === scope,
    disabled: asked !== null,
    onClick: () => void change(scope),
  });
  return (
    <>
      <p>
        {toPublic
          ? text("Everyone will be able to see, repost and save your posts.")
          : text("Only followers you’ve accepted will see your posts and stories.")}
      </p>
      <CornerButton filled {...choice("page and posts")}>
        {text("Account and all posts")}
      </CornerButton>
      <CornerButton {...choice("page")}>{text("Account only")}</CornerButton>
      <CornerButton onClick={close}>{text("Cancel")}</CornerButton>
    </>
  );
}

const showResult = (result: string) =>
  showAlertDialog(
    ({ close }) => (
      <CornerButton filled answersEnter onClick={close}>
        {text("OK")}
      </CornerButton>
    ),
    { title: result },
  );

function resultText(outcome: Outcome, toPublic: boolean): string {
  if (outcome.ok)
    return toPublic ? text("Your account is now public.") : text("Your account is now private.");
  // A page keeps what it was made for a week.
  if (outcome.status !== 417) return failureText(outcome);
  return toPublic
    ? text("You made your account private less than a week ago. Try again when a week has passed.")
    : text("You made your account public less than a week ago. Try again when a week has passed.");
}
