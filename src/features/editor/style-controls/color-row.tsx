import IconBan from "@tabler/icons-react/icons/IconBan";
import IconColorPicker from "@tabler/icons-react/icons/IconColorPicker";
import { text } from "../texts";
import { allColors, type ColorName, palette } from "./palette";
import styles from "./style-controls.module.css";

interface ColorRowProps {
  /** What it colours, for those who don't see it. */
  label: string;
  colors?: readonly ColorName[];
  /** Null is none at all. */
  selected: string | null;
  onSelect: (color: string) => void;
  /** With it, the row begins with no colour. */
  onNone?: () => void;
}

/** Colours side by side, after one that opens the device's own choice of any colour. */
export function ColorRow({ label, colors = allColors, selected, onSelect, onNone }: ColorRowProps) {
  const isOwn = selected !== null && colors.every((name) => palette[name] !== selected);
  return (
    <fieldset className={styles.colors} aria-label={label}>
      {onNone && (
        <button type="button" aria-label={text("None")} aria-pressed={selected === null} onClick={onNone}>
          <i>
            <IconBan size={22} />
          </i>
        </button>
      )}
      <label data-chosen={isOwn || undefined}>
        <i className={styles.anyColor} style={isOwn ? { background: selected } : undefined}>
          <IconColorPicker size={20} />
        </i>
        <input
          type="color"
          aria-label={text("Any color")}
          value={selected ?? "#443a49"}
          onChange={({ target }) => onSelect(target.value)}
        />
      </label>
      {colors.map((name) => (
        <button
          key={name}
          type="button"
          aria-label={text(name)}
          aria-pressed={palette[name] === selected}
          onClick={() => onSelect(palette[name])}
        >
          <i style={{ background: palette[name] }} />
        </button>
      ))}
    </fieldset>
  );
}
