import type { TablerIcon } from "@tabler/icons-react";
import IconBell from "@tabler/icons-react/icons/IconBell";
import IconCoins from "@tabler/icons-react/icons/IconCoins";
import IconHash from "@tabler/icons-react/icons/IconHash";
import IconMusicHeart from "@tabler/icons-react/icons/IconMusicHeart";
import IconMusicPlus from "@tabler/icons-react/icons/IconMusicPlus";
import IconPhotoSearch from "@tabler/icons-react/icons/IconPhotoSearch";
import IconSearch from "@tabler/icons-react/icons/IconSearch";
import IconTrophy from "@tabler/icons-react/icons/IconTrophy";
import { type TextKey, text } from "~/core/translations";
import { ComingSoon } from "~/ui/coming-soon";
import { openScreen } from "~/ui/navigation";
import { openActivity } from "../activity/open-activity";

interface TileAction {
  icon?: TablerIcon;
  forMembers?: boolean;
  open: () => void;
}

const soon = (title: TextKey) => () => openScreen(<ComingSoon title={text(title)} />, { overTabs: true });

/** What the tiles of the action grid open, by the number that the server gives them. */
export const tileActions: Record<number, TileAction> = {
  1: { icon: IconMusicHeart, open: soon("Trending Music") },
  2: { icon: IconMusicPlus, open: soon("Newest Music") },
  3: { icon: IconHash, open: soon("Trending Hashtag") },
  4: { icon: IconCoins, forMembers: true, open: soon("Score") },
  5: { icon: IconPhotoSearch, open: soon("Search media") },
  6: { icon: IconBell, forMembers: true, open: () => void openActivity({ overTabs: true }) },
  7: { open: soon("Culture") },
  8: { icon: IconTrophy, open: soon("Leader Board") },
  9: { icon: IconSearch, open: soon("Search") },
};
