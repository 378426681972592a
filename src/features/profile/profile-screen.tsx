import IconSettings from "@tabler/icons-react/icons/IconSettings";
import { commonText as text } from "~/core/translations";
import { session } from "~/data/account/session";
import { IconButton } from "~/ui/buttons/icon-button";
import { ComingSoon } from "~/ui/coming-soon";
import { go, type Screens } from "~/ui/screens";

/** The page of an account, so far only with the way to the settings on the user's own. */
export const ProfileScreen = ({ pageId }: Screens["profile"]) => (
  <ComingSoon
    title={pageId}
    actions={
      pageId === session().userName && (
        <IconButton name={text("Settings")} onClick={() => void go("settings", {})}>
          <IconSettings size={25} />
        </IconButton>
      )
    }
  />
);
