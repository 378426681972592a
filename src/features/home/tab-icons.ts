import IconHome from "@tabler/icons-react/icons/IconHome";
import IconMessageCircle from "@tabler/icons-react/icons/IconMessageCircle";
import IconSearch from "@tabler/icons-react/icons/IconSearch";
import IconSquareRoundedPlus from "@tabler/icons-react/icons/IconSquareRoundedPlus";
import IconUserCircle from "@tabler/icons-react/icons/IconUserCircle";

/** The icons of the tab bar, in its order. "create" is no tab: it opens the creation flow. */
export const tabIcons = {
  feed: IconHome,
  explore: IconSearch,
  create: IconSquareRoundedPlus,
  chat: IconMessageCircle,
  profile: IconUserCircle,
};
