import { useEffect, useState } from "react";
import { clockTime } from "~/core/clock-time";
import { onPaused, onResumed } from "~/platform/life-cycle";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { PercentRing } from "~/ui/loading/percent-ring";
import { explain } from "./explain";
import type { SignIn } from "./sign-in";
import styles from "./sign-in.module.css";
import { text } from "./texts";

const patienceMs = 300_000;

/** Whether the code that was asked for then has had its time. */
export const hasRunOut = (requestedAt: number | null): boolean =>
  requestedAt !== null && Date.now() - requestedAt > 0.99 * patienceMs;

/** Leads on to the code at once, and back where none could be sent. */
export async function requestCode(signIn: SignIn, number: string): Promise<void> {
  const sent = await signIn.requestCode(number);
  if (!sent.ok) explain(sent, { 400: text("This mobile number isn’t correct.") });
}

/** Counts down by the clock, whatever the phone does meanwhile; then another code can be asked for. */
export function ResendCode({ signIn }: { signIn: SignIn }) {
  const { codeRequestedAt, number } = useNotifier(signIn.state);
  const [now, setNow] = useState(Date.now);

  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), 250);
    return () => clearInterval(timer);
  }, []);

  // Who leaves right after asking, to look for the message, can ask again on coming back.
  useEffect(() => {
    let leftAt = 0;
    const stopPaused = onPaused(() => {
      leftAt = Date.now();
    });
    const stopResumed = onResumed(() => {
      if (leftAt - (signIn.state.value.codeRequestedAt ?? 0) <= 2000) signIn.allowResend();
    });
    return () => {
      stopPaused();
      stopResumed();
    };
  }, [signIn]);

  if (codeRequestedAt === null || hasRunOut(codeRequestedAt)) {
    return (
      <button type="button" className={styles.link} onClick={() => void requestCode(signIn, number)}>
        {text("Resend code")}
      </button>
    );
  }
  const passed = Math.max(0, now - codeRequestedAt);
  const seconds = Math.ceil((patienceMs - passed) / 1000);
  return (
    <PercentRing value={passed / patienceMs} size={60} lineWidth={5} track="var(--divider)">
      <span className={styles.time}>{clockTime(seconds)}</span>
    </PercentRing>
  );
}
