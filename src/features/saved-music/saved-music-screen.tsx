import { useEffect } from "react";
import { useOwn } from "~/ui/hooks/use-notifier";
import { useInserted } from "~/ui/lists/use-inserted";
import { useIsInView } from "~/ui/navigation/navigation";
import { Screen } from "~/ui/navigation/screen";
import { SoundList } from "../sounds/sound-list";
import { SavedSounds } from "./saved-sounds";
import { text } from "./texts";

/** The sounds that the user has saved, to listen to and to post with. */
export function SavedMusicScreen() {
  const sounds = useOwn(() => new SavedSounds());
  const isInView = useIsInView();
  useEffect(() => {
    sounds.isWatched = isInView;
  }, [sounds, isInView]);
  useInserted(sounds.list, (inserted) => inserted.type === "savedMusic" && inserted.music);
  return (
    <Screen title={text("Saved music")}>
      <SoundList
        list={sounds.list}
        name="MUSIC_SAVE"
        beginsPosts
        empty={text("Songs that you save will appear here. Only you can see them.")}
      />
    </Screen>
  );
}
