import { useEffect, useEffectEvent, useRef, useState } from "react";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { waitForSmsCode } from "~/platform/sms-code";
import { CornerButton } from "~/ui/buttons/action-buttons";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { CodeField, codeLength } from "./code-field";
import { writtenNumber } from "./countries";
import { explain } from "./explain";
import { hasRunOut, ResendCode } from "./resend-code";
import styles from "./sign-in.module.css";
import { SignInPanel } from "./sign-in-panel";
import type { StepProps } from "./sign-in-steps";
import { text } from "./texts";

const report = (status: string) =>
  sendAnalyticsEvent("login_screen", "login_verification", { login_verification_status: status });

/** The second step: the code that was sent to the number. */
export function CodeStep({ signIn, onSignedIn }: StepProps) {
  const { number, isBusy } = useNotifier(signIn.state);
  const [code, setCode] = useState("");
  const [wasWrong, setWasWrong] = useState(false);
  const field = useRef<HTMLInputElement>(null);
  const submitting = useRef(0);
  const isComplete = code.length === codeLength;

  const submit = async (complete: string) => {
    clearTimeout(submitting.current);
    const checked = await signIn.checkCode(complete);
    if (!checked.ok) {
      explain(checked, { 401: text("That code is wrong. Please try again.") });
      if (checked.status !== 401) return;
      setCode("");
      setWasWrong(true);
    } else if (checked.value) {
      report("verify_number_button_clicked");
      onSignedIn();
    }
  };

  const enter = (digits: string) => {
    setCode(digits);
    setWasWrong(false);
    clearTimeout(submitting.current);
    if (digits.length < codeLength) return;
    field.current?.blur();
    // The last digit is seen before it goes.
    submitting.current = window.setTimeout(() => void submit(digits), 300);
  };

  const readMessage = useEffectEvent((message: string | null) => {
    const found = message?.match(/\d{5}/)?.[0];
    if (found) enter(found);
  });
  useEffect(() => {
    report("init_page");
    // The time for this code ran out while the user was elsewhere.
    if (hasRunOut(signIn.state.value.codeRequestedAt)) signIn.back();
    const listening = new AbortController();
    void waitForSmsCode(listening.signal).then(
      (message) => !listening.signal.aborted && readMessage(message),
    );
    return () => {
      listening.abort();
      clearTimeout(submitting.current);
    };
  }, [signIn]);

  useEffect(() => {
    if (!isBusy) field.current?.focus();
  }, [isBusy]);

  return (
    <SignInPanel
      title={text("Verify your number")}
      follows
      lower={
        <CornerButton filled busy={isBusy} disabled={!isComplete} onClick={() => void submit(code)}>
          {text("Log in")}
        </CornerButton>
      }
    >
      <img className={styles.logo} src="/assets/logo.svg" alt="" />
      <p>{text("We sent the code to {number}", { number: writtenNumber(number) })}</p>
      <button type="button" className={styles.link} onClick={() => signIn.back()}>
        {text("Change mobile number")}
      </button>
      <CodeField ref={field} code={code} enabled={!isBusy} wasWrong={wasWrong} onChange={enter} />
      <ResendCode signIn={signIn} />
    </SignInPanel>
  );
}
