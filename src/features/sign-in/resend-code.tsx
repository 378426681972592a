import { useEffect, useState } from "react";
import { localDigits, text } from "~/core/translations";
import { onPaused, onResumed } from "~/platform/life-cycle";
import { PercentRing } from "~/ui/loading/percent-ring";
import type { LoginBloc } from "./login-bloc";
import styles from "./sign-in.module.css";

const patienceMs = 300_000;

/** Whether the code that was asked for then has had its time. */
export const hasRunOut = (requestedAt: number | null): boolean =>
  requestedAt !== null && Date.now() - requestedAt > 0.99 * patienceMs;

/** Counts down by the clock, whatever the phone does meanwhile; then another code can be asked for. */
export function ResendCode({ loginBloc }: { loginBloc: LoginBloc }) {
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
      if (leftAt - (loginBloc.codeRequestedAt ?? 0) <= 2000) loginBloc.codeRequestedAt = null;
    });
    return () => {
      stopPaused();
      stopResumed();
    };
  }, [loginBloc]);

  const { codeRequestedAt, mobileNumber } = loginBloc;
  if (codeRequestedAt === null || hasRunOut(codeRequestedAt)) {
    return (
      <button
        type="button"
        className={styles.link}
        onClick={() => loginBloc.add({ type: "SendCodeToMobile", mobileNumber })}
      >
        {text("Resend Code")}
      </button>
    );
  }
  const passed = Math.max(0, now - codeRequestedAt);
  const seconds = Math.ceil((patienceMs - passed) / 1000);
  return (
    <PercentRing value={passed / patienceMs} size={60} lineWidth={5} track="var(--divider)">
      <span className={styles.time}>
        {localDigits(`${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, "0")}`)}
      </span>
    </PercentRing>
  );
}
