import IconTools from "@tabler/icons-react/icons/IconTools";
import { useContext } from "react";
import { text } from "~/core/translations";
import styles from "./coming-soon.module.css";
import { LayerContext } from "./navigation";
import { TavloAppBar } from "./small/tavlo-app-bar";

/** Stands where a screen will come. One that was opened can be left again. */
export function ComingSoon({ title }: { title: string }) {
  const layer = useContext(LayerContext);
  return (
    <div className={styles.screen}>
      {layer && <TavloAppBar title={title} onBack={layer.close} />}
      <div className={styles.notice}>
        <IconTools size={44} />
        <h2>{title}</h2>
        <p>{text("We are still building this part of Tavlo.")}</p>
      </div>
    </div>
  );
}
