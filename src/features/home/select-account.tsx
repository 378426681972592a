import IconCircleCheckFilled from "@tabler/icons-react/icons/IconCircleCheckFilled";
import IconPlus from "@tabler/icons-react/icons/IconPlus";
import type { ReactNode } from "react";
import { showToast } from "~/core/toast";
import { text } from "~/core/translations";
import { profilePicture } from "~/data/profile-picture";
import { box, session, switchAccount } from "~/data/session";
import { type AccountData, getListAccountsDB } from "~/data/store/account-store";
import { isOnline } from "~/platform/device";
import { PageAvatar } from "~/ui/avatars/avatar-widget";
import { withLoading } from "~/ui/dialogs/with-loading";
import type { Opened } from "~/ui/navigation";
import { openSheet } from "~/ui/sheets/sheet";
import { signIn } from "~/ui/sign-in-gate";
import { loginBloc } from "../sign-in/login-bloc";
import styles from "./select-account.module.css";

/** Shows the accounts of this device: the active one, the others to switch to, and a place for one more. */
export async function selectAccountTavlo(): Promise<void> {
  const { userName } = session();
  const others = (await getListAccountsDB()).filter(({ dbName }) => dbName !== box().name);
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
            <span>{text("Add Tavlo Account")}</span>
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
  if (!isOnline()) return showToast(text("Check your Internet Connection"));
  try {
    await withLoading(switchAccount(dbName!));
  } catch (error) {
    reportError(error);
    showToast(text("Something were Wrong! please try again"));
  }
}

/** The sign-in makes the new account the active one. */
async function addAccount(isFull: boolean, sheet: Opened<void>): Promise<void> {
  if (isFull) showToast(text("You cannot add more than 2 accounts"));
  else {
    // An attempt that was left half-way may have been for another number.
    loginBloc.add({ type: "CloseVerificationCodeScreen" });
    await signIn();
  }
  sheet.close();
}
