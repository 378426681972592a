/*
 * Shows a dialog that either asks for an invitation code or tells which one is registered. A
 * single text, result, decides between the two: while it is empty the input is shown, and once it
 * is filled only the message and an OK button remain. A code that is refused leaves it empty, so
 * the user can correct the input and send again.
 */
import IconGift from "@tabler/icons-react/icons/IconGift";
import { useState } from "react";
import { isPersian } from "~/core/translations";
import { inviteCode, registeredInviteCode } from "~/data/account/account-values";
import { invitations } from "~/data/account/invitations";
import { box } from "~/data/session/session";
import { CornerButton } from "~/ui/buttons/action-buttons";
import { showAlertDialog } from "~/ui/dialogs/alert-dialog";
import { PopIn } from "~/ui/motion/pop-in";
import type { Opened } from "~/ui/navigation/navigation";
import { explain } from "./explain";
import styles from "./invite-dialog.module.css";
import { text } from "./texts";

/** Lets the user name, once, whoever invited them by that one's code. */
export const inviteDialog = (): Opened<void> =>
  showAlertDialog(({ close }) => <InviteDialog close={close} />);

/** Names the code that the server has accepted; empty where there is none yet. */
function registeredText(): string {
  // An empty code is returned as it is, without a sentence around it, and so keeps the input on
  // show.
  const code = box().get(registeredInviteCode);
  return code && text("You were invited with the code {code}.", { code });
}

function InviteDialog({ close }: { close: () => void }) {
  // The function itself is passed, so the box is read once, as the dialog opens.
  const [result, setResult] = useState(registeredText);
  const [isBusy, setBusy] = useState(false);
  // Starts from the code already kept in the box, so an invitation stored earlier only needs
  // sending.
  const [code, setCode] = useState(() => box().get(inviteCode));
  const direction = isPersian() ? "rtl" : "ltr";

  // Doesn't look at isBusy itself; the Enter key does that before calling, so that holding it down
  // doesn't send repeatedly.
  const send = async () => {
    setBusy(true);
    const registered = await invitations.register(code);
    setBusy(false);
    // Status 420 gets wording of its own. Where the account had a code before, the box is read
    // again, so the message names the registered code and not the one just typed.
    if (!registered.ok) explain(registered, { 420: text("This code isn’t valid.") });
    else setResult(registered.value.isNew ? text("The invitation code was registered.") : registeredText());
  };

  return (
    <div className={styles.invitation}>
      <PopIn>
        <IconGift size={56} color="var(--primary)" />
      </PopIn>
      <h2 dir={direction}>{result || text("Enter your friend’s invitation code")}</h2>
      {result ? (
        <CornerButton onClick={close}>{text("OK")}</CornerButton>
      ) : (
        <>
          <input
            aria-label={text("Enter your friend’s invitation code")}
            // biome-ignore lint/a11y/noAutofocus: the dialog opens for this field alone.
            autoFocus
            autoComplete="off"
            enterKeyHint="send"
            maxLength={5}
            value={code}
            onChange={({ target }) => setCode(target.value)}
            onKeyDown={({ key }) => key === "Enter" && !isBusy && send()}
          />
          <CornerButton filled busy={isBusy} onClick={send}>
            {text("Send")}
          </CornerButton>
          <CornerButton onClick={close}>{text("Cancel")}</CornerButton>
        </>
      )}
    </div>
  );
}
