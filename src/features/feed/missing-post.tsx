/*
 * Tells the user that a linked post isn't available and offers two ways out, the app bar's back
 * and a button, which both close the surrounding layer. The message alone turns right to left for
 * Persian.
 */
import { useContext } from "react";
import { isPersian, text } from "~/core/translations";
import { LayerContext } from "~/ui/navigation";
import { TavloAppBar } from "~/ui/small/tavlo-app-bar";
import styles from "./feed.module.css";

/** Stands where a link leads to a post that is no longer there. */
export function MissingPost() {
  // There may be no layer around it, in which case the button does nothing.
  const layer = useContext(LayerContext);
  return (
    <>
      <TavloAppBar title="Tavlo" onBack={layer?.close} />
      <div className={styles.message} dir={isPersian() ? "rtl" : "ltr"}>
        <h2>{text("Sorry, this post isn't available.")}</h2>
        <p>{text("The link you followed may be broken, or the page may have been removed")}</p>
        <button type="button" className={styles.link} onClick={layer?.close}>
          {text("Go back to")} <b>Tavlo</b>
        </button>
      </div>
    </>
  );
}
