/*
 * Shows the one control that the worn effect allows, a photo for its background or a colour, and
 * hands the choice to `Effects`. For other effects, or none, it shows nothing.
 */
import IconPalette from "@tabler/icons-react/icons/IconPalette";
import IconPhotoPlus from "@tabler/icons-react/icons/IconPhotoPlus";
import { pickFiles } from "~/platform/pick-files";
import { readPicture } from "~/ui/files/read-media";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { text } from "../texts";
import { extrasOf } from "./effect-kinds";
import type { Effects } from "./effects";
import styles from "./effects.module.css";

/** What the user may decide about the effect, where it leaves something open. */
export function EffectTools({ effects }: { effects: Effects }) {
  // Follows the effect worn, not the one loading, so the control changes only once the new effect
  // is on.
  const { choice } = extrasOf(useNotifier(effects.state).worn);
  const choosePhoto = async () => {
    const [file] = await pickFiles("image/*");
    // Without a file or a readable picture, the background stays as it is.
    const photo = file && (await readPicture(file));
    if (photo) await effects.setBackground(photo.shown);
  };
  if (choice === "background") {
    return (
      <button type="button" aria-label={text("Choose a background")} onClick={() => void choosePhoto()}>
        <IconPhotoPlus size={26} />
      </button>
    );
  }
  if (choice !== "color") return null;
  return (
    <label className={styles.color}>
      <IconPalette size={26} />
      <input
        type="color"
        aria-label={text("Color of the effect")}
        defaultValue="#960000"
        onChange={({ target }) => {
          const [, ...parts] = /^#(..)(..)(..)$/.exec(target.value) ?? [];
          // Two hexadecimal digits each: #960000 becomes 150, 0, 0. Text of another form would
          // give black.
          const [red = 0, green = 0, blue = 0] = parts.map((part) => Number.parseInt(part, 16));
          effects.recolor([red, green, blue]);
        }}
      />
    </label>
  );
}
