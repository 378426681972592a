/*
 * Runs a page for looking at the examples one at a time, in either theme and either language.
 * Modules in `examples/` are collected when this one loads, and the part of the address after "#"
 * picks the first to show. `start` gets the session, appearance and navigation ready before it
 * renders `Gallery`, which then follows the notifiers for language, theme and navigation.
 */
import "@fontsource-variable/vazirmatn";
import "../ui/theme.css";
import { type ComponentType, useState } from "react";
import { createRoot } from "react-dom/client";
import { screens } from "~/app/screens";
import { ToastHost } from "~/app/toast-host";
import { theme } from "~/core/theme";
import { language } from "~/core/translations";
import { startSession } from "~/data/session/session";
import { applyAppearance, setLanguage, setTheme } from "~/data/settings/appearance";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { Stack } from "~/ui/navigation/layers";
import { navigation, startNavigation } from "~/ui/navigation/navigation";
import { provideScreens } from "~/ui/navigation/screens";
import styles from "./gallery.module.css";

/** Every file in `examples/` shows the states of one group of components; its name is the group's name here. */
const examples = Object.entries(
  import.meta.glob<{ default: ComponentType }>("./examples/*.tsx", { eager: true }),
).map(([path, { default: Examples }]) => ({
  name: path.slice("./examples/".length, -".tsx".length),
  Examples,
}));

function Gallery() {
  // Also the key of the outermost element, so a new language mounts everything below afresh.
  // `shown` lives above that element and survives.
  const spoken = useNotifier(language);
  const look = useNotifier(theme);
  const { root, feed } = useNotifier(navigation).layers;
  // "#texts" opens "texts"; without a hash the first example is taken.
  const [shown, show] = useState(location.hash.slice(1) || examples[0]?.name);
  // An unknown name falls back on the first example. With no examples at all this is undefined,
  // and `main` stays empty.
  const current = examples.find(({ name }) => name === shown) ?? examples[0];
  return (
    <div className={styles.app} key={spoken}>
      <Stack layers={[...feed, ...root]}>
        <div className={styles.page}>
          <nav className={styles.bar}>
            <select
              aria-label="Components"
              value={shown}
              onChange={({ target }) => {
                // Replaces the entry instead of adding one, so choosing examples doesn't fill the
                // history, and passes the present state on so that it isn't lost.
                history.replaceState(history.state, "", `#${target.value}`);
                show(target.value);
              }}
            >
              {examples.map(({ name }) => (
                <option key={name}>{name}</option>
              ))}
            </select>
            <button type="button" onClick={() => setTheme(look === "dark" ? "light" : "dark")}>
              {look === "dark" ? "Light" : "Dark"}
            </button>
            <button type="button" onClick={() => setLanguage(spoken === "fa" ? "en" : "fa")}>
              {spoken === "fa" ? "English" : "فارسی"}
            </button>
          </nav>
          <main className={styles.examples}>{current && <current.Examples key={current.name} />}</main>
        </div>
      </Stack>
      <ToastHost />
    </div>
  );
}

async function start() {
  // Nothing is rendered until the session has started; if that fails, the steps below don't run.
  await startSession();
  applyAppearance();
  provideScreens(screens);
  startNavigation();
  createRoot(document.getElementById("root")!).render(<Gallery />);
}

void start();
