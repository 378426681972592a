import { isPublicProfile } from "~/data/account/account-values";
import { box } from "~/data/account/session";
import { ownPageChanged } from "~/data/people/own-page";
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
            "While your account is public, everyone can see your posts, your stories, and whom you follow and who follows you. Everyone can send you messages.",
          )}
        </p>
        <p>
          {text(
            "While it is private, only followers whom you have accepted see all that, and only they can send you messages.",
          )}
        </p>
      </div>
    </Screen>
  );
}
