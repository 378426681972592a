import { useContext } from "react";
import { Loading } from "~/core/loading";
import type { LabelContent } from "~/data/client/client-metadata";
import { cultures } from "~/data/client/cultures";
import { chosenCulture } from "~/data/posts/explore-wish";
import { nameOf } from "~/data/translated-name";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { RemoteImage } from "~/ui/image/remote-image";
import { LayerContext } from "~/ui/navigation/navigation";
import { Loaded, Screen } from "~/ui/navigation/screen";
import styles from "./explore.module.css";
import { text } from "./texts";

/** The regional cultures by picture. Explore shows the posts of the one that is tapped. */
export function CulturesScreen() {
  const loading = useOwn(() => new Loading(cultures));
  const layer = useContext(LayerContext);
  const chosen = useNotifier(chosenCulture);
  const choose = (culture: LabelContent | null) => {
    layer?.close();
    chosenCulture.set(culture);
  };
  return (
    <Screen title={text("Cultures of Iran")}>
      <Loaded loading={loading}>
        {(labels) => (
          <div className={styles.cultures}>
            {chosen && (
              <button type="button" className={styles.everywhere} onClick={() => choose(null)}>
                {text("Trending")}
              </button>
            )}
            {labels.map((culture) => (
              <button
                key={culture.label}
                type="button"
                aria-pressed={culture.label === chosen?.label}
                onClick={() => choose(culture)}
              >
                <RemoteImage url={culture.links.imageUrl || "/assets/culture-tile.svg"} fit="cover" />
                <span>{nameOf(culture.itemI18n)}</span>
              </button>
            ))}
          </div>
        )}
      </Loaded>
    </Screen>
  );
}
