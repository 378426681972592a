import type { TablerIcon } from "@tabler/icons-react";
import IconBell from "@tabler/icons-react/icons/IconBell";
import IconCoins from "@tabler/icons-react/icons/IconCoins";
import IconHash from "@tabler/icons-react/icons/IconHash";
import IconMusicHeart from "@tabler/icons-react/icons/IconMusicHeart";
import IconMusicPlus from "@tabler/icons-react/icons/IconMusicPlus";
import IconPhotoSearch from "@tabler/icons-react/icons/IconPhotoSearch";
import IconSearch from "@tabler/icons-react/icons/IconSearch";
import IconTrophy from "@tabler/icons-react/icons/IconTrophy";
import type { Screens } from "~/ui/navigation/screens";
import { text } from "./texts";

/** The screens that open without being given anything. */
type PlainScreen = { [Name in keyof Screens]: object extends Screens[Name] ? Name : never }[keyof Screens];

/** The icons of the tiles and what they open, by the number that the server gives them. */
export const tiles: Record<number, { icon?: TablerIcon; screen: PlainScreen }> = {
  1: { icon: IconMusicHeart, screen: "trendingMusic" },
  2: { icon: IconMusicPlus, screen: "newestMusic" },
  3: { icon: IconHash, screen: "trendingHashtags" },
  4: { icon: IconCoins, screen: "score" },
  5: { icon: IconPhotoSearch, screen: "searchByMedia" },
  6: { icon: IconBell, screen: "activity" },
  7: { screen: "cultures" },
  8: { icon: IconTrophy, screen: "leaderboard" },
  9: { icon: IconSearch, screen: "search" },
};

const names: Record<string, () => string> = {
  Activity: () => text("Activity"),
  Culture: () => text("Cultures of Iran"),
  قومیت: () => text("Cultures of Iran"),
  "Leader Board": () => text("Leaderboard"),
  "Newest Music": () => text("Newest music"),
  Score: () => text("Score"),
  Search: () => text("Search"),
  "Search media": () => text("Search by photo or song"),
  "Trending Hashtag": () => text("Trending hashtags"),
  "Trending Music": () => text("Trending music"),
};

/** The server's name of a tile as users read it; one that isn't known here stays as it came. */
export const tileName = (title: string): string => names[title]?.() ?? title;
