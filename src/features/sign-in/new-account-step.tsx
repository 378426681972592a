import IconBrandAppstore from "@tabler/icons-react/icons/IconBrandAppstore";
import IconBuildingStore from "@tabler/icons-react/icons/IconBuildingStore";
import IconCircleCheckFilled from "@tabler/icons-react/icons/IconCircleCheckFilled";
import IconCircleXFilled from "@tabler/icons-react/icons/IconCircleXFilled";
import IconShoppingBag from "@tabler/icons-react/icons/IconShoppingBag";
import IconWorld from "@tabler/icons-react/icons/IconWorld";
import { useEffect, useRef, useState } from "react";
import { showToast } from "~/core/toast";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { CornerButton } from "~/ui/buttons/action-buttons";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { Spinner } from "~/ui/loading/spinner";
import { useBack } from "~/ui/navigation/navigation";
import { TextField } from "~/ui/text/text-field";
import { AgeWheel } from "./age-wheel";
import { checkOnline, confirmOnline } from "./confirm-online";
import { explain } from "./explain";
import type { SignUpForm } from "./sign-in";
import styles from "./sign-in.module.css";
import { SignInPanel } from "./sign-in-panel";
import type { StepProps } from "./sign-in-steps";
import { text } from "./texts";
import { UserName } from "./user-name";

type Source = SignUpForm["installationSource"];

const sources: readonly { key: Source; name: () => string; Icon: typeof IconWorld }[] = [
  { key: "myket", name: () => text("Myket"), Icon: IconBuildingStore },
  { key: "bazaar", name: () => text("Bazaar"), Icon: IconShoppingBag },
  { key: "apple_store", name: () => text("App Store"), Icon: IconBrandAppstore },
  { key: "web", name: () => text("Web"), Icon: IconWorld },
];

/** Leads the user to the answer that is missing: on a small phone it may be out of view. */
function leadTo(field: HTMLInputElement | null): void {
  field?.focus({ preventScroll: true });
  field?.scrollIntoView({ block: "center" });
}

/** The third step, for a new number: who the new user wants to be. */
export function NewAccountStep({ signIn, onSignedIn }: StepProps) {
  const { isBusy } = useNotifier(signIn.state);
  const userName = useOwn(() => new UserName());
  const { name, problem, isFree, suggestions } = useNotifier(userName.state);
  const [nickname, setNickname] = useState("");
  const [age, setAge] = useState(17);
  const [source, setSource] = useState<Source | null>(null);
  const nameField = useRef<HTMLInputElement>(null);
  const firstSource = useRef<HTMLInputElement>(null);

  useEffect(() => sendAnalyticsEvent("login_screen", "sign_up", { sign_up_status: "init_page" }), []);

  useBack(() => {
    signIn.back();
    return true;
  });

  const register = async (installationSource: Source) => {
    const made = await signIn.register({ username: name, title: nickname, age, installationSource });
    if (!made.ok) {
      explain(made, {
        401: text("That code is wrong. Please try again."),
        404: text("The code has expired. Please request a new one."),
        409: text("This username is taken. Please choose another one."),
        420: text("This invitation code isn’t valid. Please check it."),
        421: text("This invitation code has expired. Please use another one."),
      });
      if (made.status === 409) {
        userName.refuse();
        leadTo(nameField.current);
      }
    } else if (made.value) onSignedIn();
  };

  const submit = () => {
    if (!source) {
      leadTo(firstSource.current);
      return showToast(text("Please tell us where you found us."));
    }
    if (!checkOnline()) return;
    if (!isFree) {
      // The last check may have had no answer.
      userName.enter(name);
      leadTo(nameField.current);
      return showToast(text("Please choose a username."));
    }
    confirmOnline(text("Your username will be {name}", { name }), () => void register(source));
  };

  return (
    <SignInPanel
      title={text("Create an account")}
      follows
      lower={
        <CornerButton filled busy={isBusy} onClick={submit}>
          {text("Sign up")}
        </CornerButton>
      }
    >
      <TextField
        label={text("Name")}
        error={null}
        autoComplete="nickname"
        enterKeyHint="next"
        value={nickname}
        onChange={({ target }) => setNickname(target.value)}
      />
      <p>
        {text("Pick a username for your new account")}
        <small>{text("You can’t change it later.")}</small>
      </p>
      <TextField
        ref={nameField}
        label={text("Username")}
        error={problem}
        mark={<Mark isFree={isFree} isWrong={problem !== null} isChecking={name !== ""} />}
        autoComplete="username"
        autoCapitalize="none"
        spellCheck={false}
        enterKeyHint="done"
        value={name}
        onFocus={() => void userName.suggest(nickname)}
        onChange={({ target }) => userName.enter(target.value)}
      />
      {suggestions.length > 0 && (
        <div className={styles.suggestions}>
          {suggestions.map((suggestion) => (
            <button key={suggestion} type="button" onClick={() => userName.pick(suggestion)}>
              {suggestion}
            </button>
          ))}
        </div>
      )}
      <h2>{text("How old are you?")}</h2>
      <AgeWheel age={age} onChange={setAge} />
      <fieldset className={styles.sources}>
        <legend>{text("Where did you find us?")}</legend>
        {sources.map(({ key, name, Icon }, index) => (
          <label key={key}>
            <input
              ref={index === 0 ? firstSource : undefined}
              type="radio"
              name="source"
              checked={source === key}
              onChange={() => setSource(key)}
            />
            <Icon size={30} stroke={1.5} />
            <span>{name()}</span>
          </label>
        ))}
      </fieldset>
    </SignInPanel>
  );
}

function Mark(props: { isFree: boolean; isWrong: boolean; isChecking: boolean }) {
  if (props.isFree) return <IconCircleCheckFilled size={22} color="var(--primary)" />;
  if (props.isWrong) return <IconCircleXFilled size={22} color="var(--error)" />;
  return props.isChecking && <Spinner size={20} />;
}
