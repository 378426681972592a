import IconTools from "@tabler/icons-react/icons/IconTools";
import { useContext } from "react";
import { text } from "~/core/translations";
import styles from "./coming-soon.module.css";
import { LayerContext } from "./navigation";
import { Notice } from "./small/notice";
import { TavloAppBar } from "./small/tavlo-app-bar";

/** Stands where a screen will come. One that was opened can be left again. */
export function ComingSoon({ title }: { title: string }) {
  const layer = useContext(LayerContext);
  return (
    <div className={styles.screen}>
      {layer && <TavloAppBar title={title} onBack={layer.close} />}
      <Notice Icon={IconTools} title={title} message={text("We are still building this part of Tavlo.")} />
    </div>
  );
}
