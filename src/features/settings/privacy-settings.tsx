import IconBan from "@tabler/icons-react/icons/IconBan";
import { Screen } from "~/ui/navigation/screen";
import { go } from "~/ui/navigation/screens";
import { SettingRows } from "./setting-rows";
import { text } from "./texts";

export const PrivacySettings = () => (
  <Screen title={text("Privacy")}>
    <SettingRows
      rows={[{ name: text("Blocked users"), Icon: IconBan, open: () => go("blockedUsers", {}) }]}
    />
  </Screen>
);
