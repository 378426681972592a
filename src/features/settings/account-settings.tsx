import IconArchive from "@tabler/icons-react/icons/IconArchive";
import IconGift from "@tabler/icons-react/icons/IconGift";
import IconLanguage from "@tabler/icons-react/icons/IconLanguage";
import IconShieldLock from "@tabler/icons-react/icons/IconShieldLock";
import { Screen } from "~/ui/navigation/screen";
import { go } from "~/ui/navigation/screens";
import { ensureSignedIn } from "~/ui/navigation/sign-in-gate";
import { inviteDialog } from "../sign-in/invite-dialog";
import { type SettingRow, SettingRows } from "./setting-rows";
import { text } from "./texts";

const rows = (): SettingRow[] => [
  { name: text("Language"), Icon: IconLanguage, open: () => go("language", {}) },
  {
    name: text("Enter an invitation code"),
    Icon: IconGift,
    open: async () => (await ensureSignedIn()) && inviteDialog(),
  },
  { name: text("Story archive"), Icon: IconArchive, open: () => go("storyArchive", {}) },
  { name: text("Private account"), Icon: IconShieldLock, open: () => go("privateAccount", {}) },
];

export const AccountSettings = () => (
  <Screen title={text("Account")}>
    <SettingRows rows={rows()} />
  </Screen>
);
