import IconLogout from "@tabler/icons-react/icons/IconLogout";
import { showFailure } from "~/core/toast";
import { hasUnsent, signOut } from "~/data/account/sign-out";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import { withLoading } from "~/ui/dialogs/with-loading";
import { PopIn } from "~/ui/motion/pop-in";
import { text } from "./texts";

/** Signs the user out once they are sure. */
export async function askToSignOut(): Promise<void> {
  const isAllSent = !(await hasUnsent());
  const isSure = await confirm({
    icon: (
      <PopIn>
        <IconLogout size={62} color="var(--primary)" />
      </PopIn>
    ),
    question: text("Log out"),
    detail: isAllSent
      ? text("Are you sure you want to log out?")
      : text("Your drafts and everything you haven’t sent yet will be deleted."),
    accept: text("Log out"),
  });
  if (!isSure) return;
  sendAnalyticsEvent("profile_screen", "log_Out");
  const outcome = await withLoading(signOut());
  if (!outcome.ok) showFailure(outcome);
}
