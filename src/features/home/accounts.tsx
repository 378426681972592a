import IconCircleCheckFilled from "@tabler/icons-react/icons/IconCircleCheckFilled";
import IconPlus from "@tabler/icons-react/icons/IconPlus";
import type { ReactNode } from "react";
import { noAnswer } from "~/core/outcome";
import { showError } from "~/core/show-error";
import { showFailure, showToast } from "~/core/toast";
import { profilePicture } from "~/data/account/profile-picture";
import { type AccountData, listAccounts } from "~/data/session/accounts";
import { box, session, switchAccount } from "~/data/session/session";
import { isOnline } from "~/platform/device";
import { PageAvatar } from "~/ui/avatars/page-avatar";
import { withLoading } from "~/ui/dialogs/with-loading";
import type { Opened } from "~/ui/navigation/navigation";
import { signIn } from "~/ui/navigation/sign-in-gate";
import { openSheet } from "~/ui/sheets/sheet";
import styles from "./accounts.module.css";
import { text } from "./texts";

/** Shows the accounts of this device: the active one, the others to switch to, and a place for one more. */
export async function openAccounts(): Promise<void> {
  const { userName } = session();
  const others = (await listAccounts()).filter(({ dbName }) => dbName !== box().name);
  const isFull = others.length + (userName ? 1 : 0) > 1;
  openSheet(
    (sheet) => (
      <div className={styles.accounts}>
        {userName && (
          <Row name={userName} picture={profilePicture.link} index={1}>
            <IconCircleCheckFilled size={30} color="var(--primary)" aria-label={text("Active account")} />
          </Row>
        )}
        {others.map((account, index) => (
          <button key={account.userName} type="button" onClick={() => void switchTo(account, sheet)}>
            <Row name={account.userName} picture={account.profilePicture} index={index + 1} />
          </button>
        ))}
        <button type="button" onClick={() => void addAccount(isFull, sheet)}>
          <div className={styles.row}>
            <span className={styles.add}>
              <IconPlus size={26} />
            </span>
            <span>{text("Add a Tavlo account")}</span>
          </div>
        </button>
      </div>
    ),
    { label: text("Accounts") },
  );
}

function Row(props: { name: string | null; picture: string | null; index: number; children?: ReactNode }) {
  return (
    <div className={styles.row}>
      <PageAvatar name={props.name} picture={props.picture} index={props.index} />
      <span>{props.name}</span>
      {props.children}
    </div>
  );
}

async function switchTo({ dbName }: AccountData, sheet: Opened<void>): Promise<void> {
  sheet.close();
  if (!isOnline()) return showFailure(noAnswer);
  try {
    await withLoading(switchAccount(dbName!));
  } catch (error) {
    showError(error);
  }
}

/** The sign-in makes the new account the active one. */
async function addAccount(isFull: boolean, sheet: Opened<void>): Promise<void> {
  if (isFull) showToast(text("You can have up to 2 accounts."));
  else await signIn();
  sheet.close();
}
