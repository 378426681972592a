/*
 * Takes the code from the user's typing or from a text message and passes it to the bloc as
 * LoginButtonPressed. Both ways go through enter, which submits a complete code by itself after a
 * short delay; the button submits the same code at once. A refused code comes back as the
 * InvalidOtp state, which empties the field for another try. Leaving for another number, or
 * arriving after the code has run out, closes the step through the bloc.
 */
import { useEffect, useRef, useState } from "react";
import { showToast } from "~/core/toast";
import { isPersian, localDigits, text } from "~/core/translations";
import { sendAnalyticsEvent } from "~/data/analytics";
import { isOnline } from "~/platform/device";
import { waitForSmsCode } from "~/platform/sms-code";
import { BouncingDots } from "~/ui/loading/bouncing-dots";
import { useBlocStates } from "~/ui/use-notifier";
import { CodeField, codeLength } from "./code-field";
import type { LoginBloc } from "./login-bloc";
import { hasRunOut, ResendCode } from "./resend-code";
import styles from "./sign-in.module.css";
import { SignInPanel } from "./sign-in-panel";
import { useLeavingBack } from "./use-leaving-back";

interface GetVerificationCodeWidgetProps {
  /** False while the code is being checked. */
  waitingForCode: boolean;
  loginBloc: LoginBloc;
}

/** The second step: the code that was sent to the number. */
export function GetVerificationCodeWidget({ waitingForCode, loginBloc }: GetVerificationCodeWidgetProps) {
  const [code, setCode] = useState("");
  const [wasWrong, setWasWrong] = useState(false);
  const field = useRef<HTMLInputElement>(null);
  // The timer of the automatic submit, kept so that a new digit or a press of the button can
  // cancel it.
  const submitting = useRef(0);
  const isComplete = code.length === codeLength;
  useLeavingBack();

  // Clearing the timer keeps a press within the 300 ms from sending the code a second time.
  const submit = (complete: string, place: "top" | "bottom") => {
    clearTimeout(submitting.current);
    if (isOnline()) loginBloc.add({ type: "LoginButtonPressed", code: complete });
    else showToast(text("Check your Internet Connection"), { place });
  };

  // Any change takes back the error and the pending submit, so a digit deleted within the delay
  // stops the code from going out.
  const enter = (digits: string) => {
    setCode(digits);
    setWasWrong(false);
    clearTimeout(submitting.current);
    if (digits.length < codeLength) return;
    field.current?.blur();
    // The last digit is seen before it goes.
    submitting.current = window.setTimeout(() => submit(digits, "bottom"), 300);
  };

  // The message may arrive many renders after the effect has run, so the effect reaches enter
  // through this ref instead of holding on to the first one.
  const latestEnter = useRef(enter);
  latestEnter.current = enter;
  useEffect(() => {
    sendAnalyticsEvent("login_screen", "login_verification", { login_verification_status: "init_page" });
    // The time for this code ran out while the user was elsewhere.
    if (hasRunOut(loginBloc.codeRequestedAt)) loginBloc.add({ type: "CloseVerificationCodeScreen" });
    const listening = new AbortController();
    void waitForSmsCode(listening.signal).then((message) => {
      // Takes the first five digits in a row, so "Code: 12345" gives "12345". The pattern has to
      // agree with codeLength: fewer digits than that would fill the field but not be submitted.
      const found = message?.match(/\d{5}/)?.[0];
      if (found && !listening.signal.aborted) latestEnter.current(found);
    });
    // Ends the wait for a message. The aborted check above covers one that still comes through.
    return () => listening.abort();
  }, [loginBloc]);

  // The bloc goes back to WaitingForVerificationCode right after this state, and the effect below
  // then returns the focus to the emptied field.
  useBlocStates(loginBloc, ({ type }) => {
    if (type !== "InvalidOtp") return;
    setCode("");
    setWasWrong(true);
  });

  // Runs after the render that enables the field again, as well as on first showing.
  useEffect(() => {
    if (waitingForCode) field.current?.focus();
  }, [waitingForCode]);

  // The Persian text leaves out the leading plus: "+989123456789" is shown as 989123456789 in
  // local digits.
  const { mobileNumber } = loginBloc;
  return (
    <SignInPanel
      title={text("Verify Mobile Number")}
      follows
      lower={
        <button
          type="button"
          className={styles.main}
          data-ready={isComplete}
          aria-busy={!waitingForCode}
          onClick={() => waitingForCode && isComplete && submit(code, "top")}
        >
          {waitingForCode ? text("Log in") : <BouncingDots />}
        </button>
      }
    >
      <img className={styles.logo} src="/assets/logo.svg" alt="" />
      <p>
        {isPersian()
          ? `${text("Code is")} ${localDigits(mobileNumber.slice(1))}${text("sent to")}`
          : `${text("Code is sent to :")} ${mobileNumber}`}
      </p>
      <button
        type="button"
        className={styles.link}
        onClick={() => loginBloc.add({ type: "CloseVerificationCodeScreen" })}
      >
        {text("Change Mobile Number")}
      </button>
      <CodeField ref={field} code={code} enabled={waitingForCode} wasWrong={wasWrong} onChange={enter} />
      <ResendCode loginBloc={loginBloc} />
    </SignInPanel>
  );
}
