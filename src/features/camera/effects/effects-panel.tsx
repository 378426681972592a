import IconBan from "@tabler/icons-react/icons/IconBan";
import IconRefresh from "@tabler/icons-react/icons/IconRefresh";
import { type ReactNode, useEffect, useState } from "react";
import { failureText } from "~/core/toast";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { IconButton } from "~/ui/buttons/icon-button";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { ImageView } from "~/ui/image/image-view";
import { Tile, TileStrip } from "~/ui/lists/tile-strip";
import { Spinner } from "~/ui/loading/spinner";
import { text } from "../texts";
import { createEffectLists } from "./effect-lists";
import type { Effects } from "./effects";
import styles from "./effects.module.css";

interface EffectsPanelProps {
  effects: Effects;
  /** The colour filters, which come first. */
  colors: ReactNode;
}

/** What can be put on the picture, by category. */
export function EffectsPanel({ effects, colors }: EffectsPanelProps) {
  const lists = useOwn(createEffectLists);
  const { value = [], failure } = useNotifier(lists.state);
  const { worn, loading } = useNotifier(effects.state);
  const [shown, show] = useState(0);
  useEffect(() => {
    sendAnalyticsEvent("publish_screen", "ar_filters", { ar_filters_action: "open_ar_bottomsheet" });
  }, []);
  const { name, list } = value?.[shown - 1] ?? {};
  return (
    <>
      <div className={styles.categories} role="tablist" aria-label={text("Effects")}>
        <IconButton name={text("No effect")} onClick={() => effects.takeOff()}>
          <IconBan size={22} />
        </IconButton>
        {[text("Colors"), ...(value ?? []).map(({ name }) => name)].map((name, index) => (
          <button
            key={name}
            type="button"
            role="tab"
            aria-selected={index === shown}
            onClick={() => show(index)}
          >
            {name}
          </button>
        ))}
        {failure && (
          <>
            <span>{failureText(failure)}</span>
            <IconButton name={text("Try again")} onClick={() => void lists.refresh()}>
              <IconRefresh size={22} />
            </IconButton>
          </>
        )}
      </div>
      {list ? (
        <TileStrip
          key={name}
          label={name!}
          list={list}
          tile={(effect) => (
            <Tile
              key={list.keyOf(effect)}
              name={effect.name ?? ""}
              isChosen={effect === (loading ?? worn)}
              onTap={() => void effects.choose(effect)}
            >
              <ImageView url={effect.links[0]?.href ?? ""} isSilent />
              {effect === loading && (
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
