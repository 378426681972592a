import IconGift from "@tabler/icons-react/icons/IconGift";
import { useState } from "react";
import { showCenterToast } from "~/core/toast";
import { isPersian, text } from "~/core/translations";
import { box } from "~/data/session";
import { inviteCode, registeredInviteCode } from "~/data/store/account-values";
import { CornerButton } from "~/ui/buttons/action-buttons";
import { showAlertDialog } from "~/ui/dialogs/alert-dialog";
import type { Opened } from "~/ui/navigation";
import { PopIn } from "~/ui/small/pop-in";
import { useBloc, useBlocStates, useOwnBloc } from "~/ui/use-notifier";
import { InviteCodeBloc } from "./invite-code-bloc";
import styles from "./invite-dialog.module.css";

/** Lets the user name, once, whoever invited them by that one's code. */
export const inviteDialog = (): Opened<void> =>
  showAlertDialog(({ close }) => <InviteDialog close={close} />);

function InviteDialog({ close }: { close: () => void }) {
  const bloc = useOwnBloc(() => new InviteCodeBloc());
  const { type } = useBloc(bloc);
  const [wasRegistered] = useState(() => box().get(registeredInviteCode) !== "");
  // A link may have brought the code.
  const [code, setCode] = useState(() => box().get(inviteCode));

  useBlocStates(bloc, (state) => {
    if (state.type !== "RegisteredInviteCodeError") return;
    showCenterToast(state.isInvalid ? "Your code is Invalid" : "Something were Wrong! please try again");
  });

  const isRegistered = wasRegistered || type === "RegisteredInviteCodeSubmittedBefore";
  const direction = isPersian() ? "rtl" : "ltr";
  return (
    <div className={styles.invitation}>
      <PopIn>
        <IconGift size={56} color="var(--primary)" />
      </PopIn>
      {isRegistered || type === "RegisteredInviteCodeSubmittedNow" ? (
        <>
          <h2 dir={direction}>
            {isRegistered
              ? text("Invitation code registered for you : ") + box().get(registeredInviteCode)
              : text("Invite code registered successfully")}
          </h2>
          <CornerButton onClick={close}>{text("Ok")}</CornerButton>
        </>
      ) : (
        <>
          <h2 dir={direction}>{text("Enter code")}</h2>
          <input
            aria-label={text("Enter code")}
            // biome-ignore lint/a11y/noAutofocus: the dialog opens for this field alone.
            autoFocus
            autoComplete="off"
            maxLength={5}
            value={code}
            onChange={({ target }) => setCode(target.value)}
          />
          <CornerButton
            filled
            busy={type === "RegisteredInviteCodeSendLoading"}
            onClick={() => bloc.add({ type: "SendRegisteredInviteCode", inviteCode: code })}
          >
            {text("Send")}
          </CornerButton>
          <CornerButton onClick={close}>{text("Cancel")}</CornerButton>
        </>
      )}
    </div>
  );
}
