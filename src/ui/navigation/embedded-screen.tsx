import { useEffect, useState } from "react";
import { noAnswer } from "~/core/outcome";
import { FailureNotice } from "../loading/notice";
import { Spinner } from "../loading/spinner";
import styles from "./embedded-screen.module.css";
import { codeOf, type Screens } from "./screens";

interface EmbeddedScreenProps<Name extends keyof Screens> {
  name: Name;
  given: Screens[Name];
}

/** A screen of the table that stands in a place of its own rather than over what was there before. */
export function EmbeddedScreen<Name extends keyof Screens>({ name, given }: EmbeddedScreenProps<Name>) {
  const load = () => codeOf(name);
  const [code, setCode] = useState(load);
  const [hasFailed, setFailed] = useState(false);

  useEffect(() => {
    if (!(code instanceof Promise)) return;
    setFailed(false);
    code.then(
      (Screen) => setCode(() => Screen),
      (error) => {
        reportError(error);
        setFailed(true);
      },
    );
  }, [code]);

  if (hasFailed) return <FailureNotice failure={noAnswer} onRetry={() => setCode(load)} />;
  if (code instanceof Promise) {
    return (
      <div className={styles.loading}>
        <Spinner />
      </div>
    );
  }
  const Screen = code;
  return <Screen {...given} />;
}
