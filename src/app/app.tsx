import { language } from "~/core/translations";
import { HomeShell } from "~/features/home/home-shell";
import { AfterIntroduction } from "~/features/introduction/after-introduction";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { Stack } from "~/ui/navigation/layers";
import { navigation } from "~/ui/navigation/navigation";
import styles from "./app.module.css";
import { ToastHost } from "./toast-host";

/** The tabs, what lies over them, and the toasts. A new language draws everything anew. */
export function App() {
  const spoken = useNotifier(language);
  const { root } = useNotifier(navigation).layers;
  return (
    <div className={styles.app} key={spoken}>
      <Stack layers={root}>
        <AfterIntroduction>
          <HomeShell />
        </AfterIntroduction>
      </Stack>
      <ToastHost />
    </div>
  );
}
