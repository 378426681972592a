import { isPublicProfile } from "~/data/account/account-values";
import { ownPageChanged } from "~/data/people/own-page";
import { box } from "~/data/session/session";
import { ToggleRow } from "~/ui/controls/toggle-row";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { Screen } from "~/ui/navigation/screen";
import { changePrivacy } from "./change-privacy";
import styles from "./settings.module.css";
import { text } from "./texts";

/** Whether everybody sees the user's page, or followers alone. The switch moves once the server has agreed. */
export function PrivateAccount() {
  useNotifier(ownPageChanged);
  const isPublic = box().get(isPublicProfile);
  return (
    <Screen title={text("Private account")}>
      <div className={styles.explained}>
        <ToggleRow
          name={text("Private account")}
          isOn={!isPublic}
          onChange={(isPrivate) => changePrivacy(!isPrivate)}
        />
        <p>
          {text(
            "When your account is public, everyone can see your posts, stories, followers and who you follow, and send you messages.",
          )}
        </p>
        <p>{text("When it’s private, only followers you’ve accepted can do that.")}</p>
      </div>
    </Screen>
  );
}
