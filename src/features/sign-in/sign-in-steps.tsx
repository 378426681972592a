import { useNotifier } from "~/ui/hooks/use-notifier";
import { CodeStep } from "./code-step";
import { NewAccountStep } from "./new-account-step";
import { NumberStep } from "./number-step";
import type { SignIn } from "./sign-in";

export interface StepProps {
  signIn: SignIn;
  onSignedIn: () => void;
}

const steps = { number: NumberStep, code: CodeStep, form: NewAccountStep };

/** Leads from the number to the code and, for a new one, to the form. */
export function SignInSteps(props: StepProps) {
  const Step = steps[useNotifier(props.signIn.state).step];
  return <Step {...props} />;
}
