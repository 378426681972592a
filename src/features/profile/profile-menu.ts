import IconAddressBook from "@tabler/icons-react/icons/IconAddressBook";
import IconBan from "@tabler/icons-react/icons/IconBan";
import IconBookmark from "@tabler/icons-react/icons/IconBookmark";
import IconFlag from "@tabler/icons-react/icons/IconFlag";
import IconLogout from "@tabler/icons-react/icons/IconLogout";
import IconMusicHeart from "@tabler/icons-react/icons/IconMusicHeart";
import IconSettings from "@tabler/icons-react/icons/IconSettings";
import IconShare3 from "@tabler/icons-react/icons/IconShare3";
import { site } from "~/core/server-address";
import { showFailure, showToast } from "~/core/toast";
import { relations } from "~/data/people/relations";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { askReport } from "~/ui/dialogs/ask-report";
import { go } from "~/ui/navigation/screens";
import { ensureSignedIn } from "~/ui/navigation/sign-in-gate";
import { turnBlock } from "~/ui/people/turn-block";
import { type MenuAction, showActionSheet } from "~/ui/sheets/action-sheet";
import { shareLink } from "~/ui/sheets/share-link";
import type { Profile } from "./profile";
import { askToSignOut } from "./sign-out";
import { text } from "./texts";

const ofOwnPage = ({ pageId }: Profile): MenuAction[] => [
  { title: text("Settings"), icon: IconSettings, onClick: () => go("settings", {}) },
  { title: text("Saved posts"), icon: IconBookmark, onClick: () => go("savedPosts", {}) },
  { title: text("Saved music"), icon: IconMusicHeart, onClick: () => go("savedMusic", {}) },
  { title: text("Share"), icon: IconShare3, onClick: () => shareLink(site`u/${pageId}`) },
  {
    title: text("Contacts"),
    icon: IconAddressBook,
    guide: { hint: "syncContact", text: text("Find people from your phone on Tavlo") },
    onClick: () => go("contacts", {}),
  },
  { title: text("Log out"), icon: IconLogout, onClick: askToSignOut },
];

const ofOtherPage = (profile: Profile): MenuAction[] => [
  { title: text("Report"), icon: IconFlag, onClick: () => report(profile) },
  { title: text("Share"), icon: IconShare3, onClick: () => shareLink(site`u/${profile.pageId}`) },
  {
    title: text(isBlocked(profile) ? "Unblock" : "Block"),
    icon: IconBan,
    onClick: () => changeBlock(profile),
  },
];

/** Opens the menu of a page: the account's own places, or what can be done about another's. */
export const openProfileMenu = (profile: Profile) =>
  showActionSheet((profile.isOwn ? ofOwnPage : ofOtherPage)(profile));

const isBlocked = ({ named }: Profile) => relations.of(named).isBlocked;

async function changeBlock(profile: Profile): Promise<void> {
  if (await ensureSignedIn()) await turnBlock(profile.block);
}

/** The server knows each by its place here. */
const reasons = () => [text("Fake account"), text("Pretending to be someone else"), text("Fraud")];

async function report({ named }: Profile): Promise<void> {
  if (!(await ensureSignedIn())) return;
  const told = await askReport(reasons(), { offersBlock: true });
  if (!told) return;
  const outcome = await relations.report(named, told.category, told.description, told.block);
  if (!outcome.ok) return showFailure(outcome);
  sendAnalyticsEvent("report_page");
  showToast(text("Thank you! The account was reported."));
}
