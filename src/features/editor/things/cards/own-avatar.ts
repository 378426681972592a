import { firstCharacter } from "~/core/characters";
import { profilePicture } from "~/data/account/profile-picture";
import { session } from "~/data/session/session";
import { download } from "~/platform/download";
import { letterColor } from "~/ui/avatars/text-avatar";
import { picturePainting } from "../../canvas/placed-picture";
import { type Block, boxed } from "./blocks";
import { grey, white } from "./colors";
import { words } from "./words";

const size = 60;

/** A card doesn't wait for it any longer. */
const patienceMs = 3000;
const disc = { width: size + 2, height: size + 2, border: white, radius: size / 2 + 1 };

function letter(): Block {
  const first = firstCharacter(session().userName || "Q").toUpperCase();
  const fill = letterColor(first) ?? grey;
  return boxed(words(first, { size: 30, color: white, isBold: true }), { ...disc, fill });
}

let picture: { link: string; shown: Block } | undefined;

/** The user's own picture in a ring, or the first letter of their name where there is none yet. */
export const ownAvatar = (): Block =>
  picture && picture.link === profilePicture.link ? picture.shown : letter();

/** Resolves when `ownAvatar` shows the picture, or it can't be had. */
export async function loadOwnAvatar(): Promise<void> {
  const { link } = profilePicture;
  if (!link || picture?.link === link) return;
  const file = await download(link, { signal: AbortSignal.timeout(patienceMs) });
  if (!file) return;
  try {
    const shown = await picturePainting({ file, shape: "circle", width: size, height: size });
    picture = { link, shown: boxed(shown, disc) };
  } catch {
    // The browser can't read it.
  }
}
