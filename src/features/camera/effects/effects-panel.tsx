/*
 * Lets the user browse effects by category and put one on or take it off. The chosen category and
 * the effect worn live in `Effects`, not here, so they outlast the panel; a tap only calls
 * `choose`, `takeOff` or `list.set`, and the notifiers bring the result back. The colour filters
 * are handed in ready-made and stand where no category is chosen.
 */
import IconBan from "@tabler/icons-react/icons/IconBan";
import IconRefresh from "@tabler/icons-react/icons/IconRefresh";
import { type ReactNode, useEffect } from "react";
import { failureText } from "~/core/toast";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { onReconnected } from "~/platform/device";
import { IconButton } from "~/ui/buttons/icon-button";
import { filterClips } from "~/ui/color-filters/filter-clips";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { ImageView } from "~/ui/image/image-view";
import { Tile, TileStrip } from "~/ui/lists/tile-strip";
import { Spinner } from "~/ui/loading/spinner";
import { text } from "../texts";
import { effectName } from "./effect-name";
import type { Effects } from "./effects";
import styles from "./effects.module.css";

interface EffectsPanelProps {
  effects: Effects;
  /** The colour filters, which come first. */
  colors: ReactNode;
}

/** What can be put on the picture, by category. */
export function EffectsPanel({ effects, colors }: EffectsPanelProps) {
  const { lists } = effects;
  const { value, failure } = useNotifier(lists.state);
  // Null stands for the colours, which are put before the loaded categories as the first tab and
  // so are there even when loading fails.
  const shown = useNotifier(effects.list);
  // A tapped effect is marked as chosen while it still loads, though the one before it is still on
  // the picture.
  const { worn, loading } = useNotifier(effects.state);
  const { isLoaded: hasColors } = useNotifier(filterClips.state);
  // Reported once each time the panel is opened, not when the category changes.
  useEffect(() => {
    sendAnalyticsEvent("publish_screen", "ar_filters", { ar_filters_action: "open_ar_bottomsheet" });
  }, []);
  // Where the colours are missing too, theirs is the one message and the one button for both.
  useEffect(() => {
    // Reads the state at the moment of the call, since a reconnection can come long after the
    // render. Lists that are loaded or on their way without a failure aren't started again.
    const retry = () => lists.state.value.failure && lists.start();
    // Tried at once on opening, and again when `hasColors` changes: the retry for the colours
    // thereby serves the categories too.
    retry();
    // What this returns ends the listening when the panel closes.
    return onReconnected(retry);
  }, [hasColors, lists]);
  // The strip's key is the category's name, so another category gets a new strip rather than the
  // old one's state.
  return (
    <>
      <div className={styles.categories}>
        <IconButton name={text("No effect")} onClick={() => effects.takeOff()}>
          <IconBan size={22} />
        </IconButton>
        <div role="tablist" aria-label={text("Effects")}>
          {[null, ...(value ?? [])].map((list) => (
            <button
              key={list?.name ?? ""}
              type="button"
              role="tab"
              aria-selected={list === shown}
              onClick={() => effects.list.set(list)}
            >
              {list ? effectName(list.name) : text("Colors")}
            </button>
          ))}
        </div>
        {failure && hasColors && (
          <>
            <span>{failureText(failure)}</span>
            <IconButton name={text("Try again")} onClick={() => void lists.refresh()}>
              <IconRefresh size={22} />
            </IconButton>
          </>
        )}
      </div>
      {shown ? (
        <TileStrip
          key={shown.name}
          label={effectName(shown.name)}
          list={shown.list}
          tile={(effect) => (
            <Tile
              key={shown.list.keyOf(effect)}
              name={effectName(effect.name ?? "")}
              isChosen={effect.name === (loading ?? worn)?.name}
              onTap={() => void effects.choose(effect)}
            >
              <ImageView url={effect.links[0]?.href ?? ""} isSilent />
              {effect.name === loading?.name && (
                <i className={styles.loading}>
                  <Spinner size={32} />
                </i>
              )}
            </Tile>
          )}
        />
      ) : (
        colors
      )}
    </>
  );
}
