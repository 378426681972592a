import IconBookmark from "@tabler/icons-react/icons/IconBookmark";
import IconBookmarkFilled from "@tabler/icons-react/icons/IconBookmarkFilled";
import { useState } from "react";
import { ask } from "~/core/ask";
import { savedMusics } from "~/data/account/interaction-sets";
import { music, type Sound } from "~/data/music/music";
import { IconButton } from "../buttons/icon-button";
import { useIsSignedIn } from "../hooks/use-is-signed-in";
import { useNotifier } from "../hooks/use-notifier";
import { ensureSignedIn } from "../navigation/sign-in-gate";
import { text } from "../texts";

/** Keeps a sound among the user's saved ones, or takes it off them. */
export function SaveSoundButton({ sound }: { sound: Sound }) {
  useIsSignedIn();
  useNotifier(savedMusics.changed);
  const [isBusy, setBusy] = useState(false);
  const isSaved = savedMusics.has(sound.musicId ?? "");
  const change = async () => {
    if (isBusy || !(await ensureSignedIn())) return;
    await ask(setBusy, music.setSaved(sound, !isSaved));
  };
  // It shows at once what the user wants.
  const Icon = isSaved === isBusy ? IconBookmark : IconBookmarkFilled;
  return (
    <IconButton name={text(isSaved ? "Remove from saved" : "Save")} onClick={() => void change()}>
      <Icon size={24} />
    </IconButton>
  );
}
