import { PillButton } from "~/ui/buttons/action-buttons";
import { openScreen } from "~/ui/navigation";
import { PrivacyPolicy } from "~/ui/privacy-policy/privacy-policy";
import { Example } from "../example";

export default function Screens() {
  return (
    <Example title="Tap to open">
      <PillButton onClick={() => openScreen(<PrivacyPolicy />)}>Privacy policy</PillButton>
    </Example>
  );
}
