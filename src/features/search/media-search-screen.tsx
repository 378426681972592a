import { useState } from "react";
import { Screen } from "~/ui/navigation/screen";
import { TabbedPages } from "~/ui/tabs/tabbed-pages";
import { MusicSearch } from "./music-search";
import { PhotoSearch } from "./photo-search";
import { text } from "./texts";

/** Finds posts by their music, and by a photo. */
export function MediaSearchScreen() {
  const [tab, setTab] = useState(0);
  return (
    <Screen title={text("Search by photo or song")} report="search_screen">
      <TabbedPages
        label={text("Search by photo or song")}
        onChange={setTab}
        tabs={[
          { name: text("Music"), view: <MusicSearch isShown={tab === 0} /> },
          { name: text("Photo"), view: <PhotoSearch /> },
        ]}
      />
    </Screen>
  );
}
