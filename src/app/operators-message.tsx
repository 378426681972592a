import { CornerButton } from "~/ui/buttons/action-buttons";
import { showAlertDialog } from "~/ui/dialogs/alert-dialog";
import { ExpandableText } from "~/ui/text/expandable-text";
import { text } from "./texts";

/** What those who run the network tell everyone. */
export function showOperatorsMessage(body: string): void {
  showAlertDialog(({ close }) => (
    <>
      <img src="/assets/logo.svg" alt="" width={80} style={{ justifySelf: "center" }} />
      <ExpandableText text={body} mentions={[]} seenIn={{ list: "NULL" }} postId="" />
      <CornerButton onClick={close}>{text("OK")}</CornerButton>
    </>
  ));
}
