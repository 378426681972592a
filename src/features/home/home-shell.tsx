import { useState } from "react";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { Stack } from "~/ui/navigation/layers";
import { navigation, type Tab, TabContext } from "~/ui/navigation/navigation";
import styles from "./home-shell.module.css";
import { ShortcutsButton } from "./shortcuts-button";
import { TabBar } from "./tab-bar";
import { TabScreen } from "./tab-screen";

/** The tabs with their bar. A tab is made when it is first seen, and stays as it was left. */
export function HomeShell() {
  const { tab: current, layers } = useNotifier(navigation);
  const [seen, setSeen] = useState<readonly Tab[]>([]);
  if (!seen.includes(current)) setSeen([...seen, current]);

  return (
    <div className={styles.shell}>
      <main className={styles.tabs}>
        {seen.map((tab) => (
          <div key={tab} className={styles.tab} data-current={tab === current} inert={tab !== current}>
            <TabContext value={tab}>
              <Stack layers={layers[tab]}>
                <TabScreen tab={tab} />
              </Stack>
            </TabContext>
          </div>
        ))}
        <ShortcutsButton />
      </main>
      <TabBar />
    </div>
  );
}
