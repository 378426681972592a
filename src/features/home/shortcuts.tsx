import IconX from "@tabler/icons-react/icons/IconX";
import { Fragment, useRef } from "react";
import { showToast } from "~/core/toast";
import { isPersian } from "~/core/translations";
import { clientMetadata } from "~/data/client/app-metadata";
import type { ShortcutTile } from "~/data/client/client-metadata";
import { useHint } from "~/ui/hints/use-hint";
import { type Opened, open } from "~/ui/navigation/navigation";
import { go } from "~/ui/navigation/screens";
import styles from "./shortcuts.module.css";
import { text } from "./texts";
import { tileName, tiles } from "./tiles";

/** The shortcuts that the server arranges, over the darkened app. */
export const openShortcuts = (): Opened<void> =>
  open("overlay", (layer) => <Shortcuts layer={layer} />, { label: text("Shortcuts") });

function Shortcuts({ layer }: { layer: Opened<void> }) {
  const panel = useRef<HTMLDivElement>(null);
  useHint("cultural", () => [
    {
      target: panel.current?.querySelector("[data-culture]") ?? null,
      title: text("Cultures of Iran"),
      text: text("Tap here to choose one and see its posts"),
    },
  ]);

  return (
    <div className={styles.layer}>
      <button
        type="button"
        className={styles.outside}
        aria-label={text("Dismiss")}
        onClick={() => layer.close()}
      />
      <div ref={panel} className={styles.panel}>
        {clientMetadata.value.fab.map(({ category, tiles: group }, index) => (
          <Fragment key={category}>
            {index > 0 && <hr />}
            <div className={styles.tiles}>
              {group.map((tile, place) => (
                <Tile key={`${tile.title} ${place}`} tile={tile} isFirst={place === 0} layer={layer} />
              ))}
            </div>
          </Fragment>
        ))}
      </div>
      <button type="button" className={styles.close} aria-label={text("Close")} onClick={() => layer.close()}>
        <IconX size={26} />
      </button>
    </div>
  );
}

/** Columns and rows by the number of a shape. */
const shapes: Record<number, [columns: number, rows: number]> = {
  2: [2, 1],
  3: [3, 1],
  4: [4, 1],
  5: [4, 2],
  6: [2, 2],
  7: [3, 2],
  8: [1, 2],
};

/** The server writes colours as "0xAARRGGBB". Anything else leaves the tile in the colour of the app. */
function cssColor(color: string | null): string | undefined {
  const digits = /^0x([0-9a-f]{8})$/i.exec(color ?? "")?.[1];
  return digits && `#${digits.slice(2)}${digits.slice(0, 2)}`;
}

function Tile({ tile, isFirst, layer }: { tile: ShortcutTile; isFirst: boolean; layer: Opened<void> }) {
  const { title, description, indexTile, indexRoute, type, color, links } = tile;
  const [columns, rows] = shapes[indexTile ?? 1] ?? [1, 1];
  const known = tiles[indexRoute ?? 0];
  const picture = type === "Image" ? links.imageUrl : (indexRoute ?? 0) > 9 ? links.iconUrl : null;
  const Icon = picture ? null : known?.icon;

  const openScreen = () => {
    if (!known) return showToast(text("Update the app to open this."));
    layer.close();
    void go(known.screen, {});
  };
  return (
    <button
      type="button"
      className={styles.tile}
      style={{ gridColumn: `span ${columns}`, gridRow: `span ${rows}`, backgroundColor: cssColor(color) }}
      data-persian={isPersian() || undefined}
      data-culture={(picture && indexRoute === 7) || undefined}
      onClick={openScreen}
    >
      {picture && <img src={picture} alt="" data-whole={isFirst} draggable={false} />}
      {Icon && <Icon size={rows > 1 ? 70 : indexRoute === 5 || indexRoute === 8 ? 50 : 40} stroke={1.5} />}
      <span className={picture ? styles.strip : styles.caption}>
        {title && <strong>{tileName(title)}</strong>}
        {indexTile === 6 && description && <small>{description}</small>}
      </span>
    </button>
  );
}
