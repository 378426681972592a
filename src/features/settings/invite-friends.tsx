import IconUsersPlus from "@tabler/icons-react/icons/IconUsersPlus";
import { Loading } from "~/core/loading";
import { site } from "~/core/server-address";
import { invitations } from "~/data/account/invitations";
import { session } from "~/data/session/session";
import { CornerButton } from "~/ui/buttons/action-buttons";
import { showAlertDialog } from "~/ui/dialogs/alert-dialog";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { Spinner } from "~/ui/loading/spinner";
import { PopIn } from "~/ui/motion/pop-in";
import { ensureSignedIn } from "~/ui/navigation/sign-in-gate";
import { shareLink } from "~/ui/sheets/share-link";
import styles from "./settings.module.css";
import { text } from "./texts";

/** Shows the user's own invitation code, and passes it on in another app. */
export async function inviteFriends(): Promise<void> {
  if (await ensureSignedIn()) showAlertDialog(({ close }) => <Invitation close={close} />);
}

function Invitation({ close }: { close: () => void }) {
  const loading = useOwn(() => new Loading(invitations.ownCode));
  const { value: code, failure } = useNotifier(loading.state);
  const share = () => {
    close();
    void shareLink(invitationText(code!));
  };
  return (
    <div className={styles.invitation}>
      <PopIn>
        <IconUsersPlus size={56} color="var(--primary)" />
      </PopIn>
      <h2>{text("Your invitation code")}</h2>
      {failure ? (
        <button type="button" onClick={() => void loading.refresh()}>
          {text("Try again")}
        </button>
      ) : (
        <output>{code ?? <Spinner size={40} />}</output>
      )}
      <CornerButton filled disabled={!code} onClick={share}>
        {text("Share")}
      </CornerButton>
    </div>
  );
}

const invitationText = (code: string): string =>
  [
    text("I’m on Tavlo as @{name}.", { name: session().userName }),
    text("Join me there to see my photos and videos."),
    site`inviteCode/${code}`,
  ].join("\n");
