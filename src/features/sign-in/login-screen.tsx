import { useEffect, useState } from "react";
import type { Notifier } from "~/core/notifier";
import { showTopToast } from "~/core/toast";
import type { TextKey } from "~/core/translations";
import { sendAnalyticsUserStatus } from "~/data/analytics";
import { useBlocStates } from "~/ui/use-notifier";
import { GetMobileWidget, type MobileEntry } from "./get-mobile-widget";
import { GetUserNameWidget } from "./get-user-name-widget";
import { GetVerificationCodeWidget } from "./get-verification-code-widget";
import { type LoginState, loginBloc } from "./login-bloc";

type StateName = LoginState["type"];

const screens: Partial<Record<StateName, "number" | "code" | "form">> = {
  LoginInitialState: "number",
  WaitingForVerificationCode: "code",
  CheckingVerificationCode: "code",
  GetUserNameLogin: "form",
  UsernameCheckingStatusCode: "form",
  UsernameSendLoading: "form",
};

const messages: Partial<Record<StateName, TextKey>> = {
  InvalidInviteCode: "Invite code is invalid check again",
  InvalidOtp: "Authentication code  is invalid please re-register",
  NotFoundOtp: "Expired Authentication code please re-register",
  ExpireInviteCode: "Expired invite code.use another invite code",
  UsernameExistInServer: "Username Exist ! Choose another one",
  ServerErrorWrongNumber: "Number is not correct",
  ServerError: "Something were Wrong! please try again",
};

interface LoginScreenProps {
  entry: Notifier<MobileEntry>;
  onLogin: () => void;
}

/** Leads from the number to the code and, for a new one, to the form; says what went wrong on the way. */
export function LoginScreen({ entry, onLogin }: LoginScreenProps) {
  const [shown, show] = useState<StateName>(loginBloc.state.type);

  useBlocStates(loginBloc, ({ type }) => {
    if (messages[type]) showTopToast(messages[type]);
    if (screens[type]) show(type);
    if (type === "CompleteLogin") {
      sendAnalyticsUserStatus();
      onLogin();
    }
  });

  // The last sign-in may have ended in a state that shows nothing.
  useEffect(() => {
    if (!screens[loginBloc.state.type]) loginBloc.add({ type: "GetMobileNumber" });
  }, []);

  switch (screens[shown]) {
    case "number":
      return <GetMobileWidget entry={entry} loginBloc={loginBloc} />;
    case "code":
      return (
        <GetVerificationCodeWidget
          waitingForCode={shown === "WaitingForVerificationCode"}
          loginBloc={loginBloc}
        />
      );
    case "form":
      return <GetUserNameWidget sending={shown === "UsernameSendLoading"} loginBloc={loginBloc} />;
    default:
      return null;
  }
}
