/*
 * Shows the sign-up form and sends it to the bloc once a source is chosen and the user name counts
 * as available. A typed name goes through the local rules first, then after a short pause to the
 * server by a CheckUsername event, and the reply comes back as a bloc state that holds the name it
 * was about. Availability, error and mark are worked out anew on each render from the name, the
 * last reply and the last picked suggestion, so none of them can lag behind the field. Pressing
 * the button runs through the remaining conditions and asks for confirmation before the account is
 * requested.
 */
import IconBrandAppstore from "@tabler/icons-react/icons/IconBrandAppstore";
import IconBuildingStore from "@tabler/icons-react/icons/IconBuildingStore";
import IconCircleCheckFilled from "@tabler/icons-react/icons/IconCircleCheckFilled";
import IconCircleXFilled from "@tabler/icons-react/icons/IconCircleXFilled";
import IconShoppingBag from "@tabler/icons-react/icons/IconShoppingBag";
import IconWorld from "@tabler/icons-react/icons/IconWorld";
import { useEffect, useRef, useState } from "react";
import { showTopToast } from "~/core/toast";
import { isPersian, type TextKey, text } from "~/core/translations";
import { sendAnalyticsEvent } from "~/data/analytics";
import { isOnline } from "~/platform/device";
import { BouncingDots } from "~/ui/loading/bouncing-dots";
import { Spinner } from "~/ui/loading/spinner";
import { useBack } from "~/ui/navigation";
import { useBlocStates } from "~/ui/use-notifier";
import { AgeWheel } from "./age-wheel";
import { confirmOnline } from "./confirm-online";
import type { InstallationSource, LoginBloc } from "./login-bloc";
import styles from "./sign-in.module.css";
import { SignInPanel } from "./sign-in-panel";
import { TextField } from "./text-field";
import { validateUsername } from "./user-name";

/**
 * In the order shown. The key is what goes out with the form, while the label is only a key for
 * the translated text.
 */
const sources: readonly { key: InstallationSource; label: TextKey; Icon: typeof IconWorld }[] = [
  { key: "myket", label: "Myket", Icon: IconBuildingStore },
  { key: "bazaar", label: "Bazar", Icon: IconShoppingBag },
  { key: "apple_store", label: "App Store", Icon: IconBrandAppstore },
  { key: "web", label: "Web", Icon: IconWorld },
];

/** Typing goes on for a while; only the name that it comes to is asked about. */
const typingMs = 250;

interface GetUserNameWidgetProps {
  /** The form is on its way. */
  sending: boolean;
  loginBloc: LoginBloc;
}

/** The third step, for a new number: who the new user wants to be. */
export function GetUserNameWidget({ sending, loginBloc }: GetUserNameWidgetProps) {
  const [nickname, setNickname] = useState("");
  const [userName, setUserName] = useState("");
  // What the local rules have against the name. It goes before anything the server says about it.
  const [broken, setBroken] = useState<TextKey | null>(null);
  // The server's last reply together with the name it was about, since the field may hold another
  // name by the time it arrives.
  const [checked, setChecked] = useState<{ userName: string; statusCode: number | null } | null>(null);
  const [suggestions, setSuggestions] = useState<string[]>([]);
  // The suggestion last tapped. It stays after further typing, which is why it is compared with
  // the field before it counts.
  const [picked, setPicked] = useState("");
  const [age, setAge] = useState(17);
  const [source, setSource] = useState<InstallationSource | null>(null);
  // The nickname that suggestions were last asked for. Nothing on screen depends on it, so a ref
  // spares a render.
  const askedNickname = useRef("");
  const typing = useRef(0);

  useEffect(() => {
    sendAnalyticsEvent("login_screen", "sign_up", { sign_up_status: "init_page" });
    // A check still waiting for its pause would otherwise reach the bloc after the form has gone.
    return () => clearTimeout(typing.current);
  }, []);

  // Closing goes through the bloc, which drops its wait for any open reply and returns to
  // LoginInitialState.
  useBack(() => {
    loginBloc.add({ type: "CloseRegisterScreen" });
    return true;
  });

  useBlocStates(loginBloc, (state) => {
    if (state.type === "UsernameCheckingStatusCode") setChecked(state);
    // Somebody took the name between the check and the form.
    if (state.type === "UsernameExistInServer") setChecked({ userName, statusCode: 409 });
  });

  // A picked suggestion counts as valid and available without a check. Typing one more letter ends
  // that, and the name is then treated like any other.
  const isPicked = picked !== "" && userName === picked;
  const isValid = isPicked || validateUsername(userName) === null;
  // A reply about another name is ignored: if "sara" is answered while the field already says
  // "sara1", this is null and the name still counts as unchecked.
  const answer = checked?.userName === userName ? checked : null;
  // A reply outweighs the pick, so a suggestion that the server refuses with 409 at sign-up stops
  // being available.
  const isAvailable = isValid && (answer ? answer.statusCode === 200 : isPicked);
  const error = broken ?? (answer && !isAvailable ? refusal(answer.statusCode) : null);

  // The old reply is dropped even if the name is the same, which lets signUp call this to repeat a
  // failed check. The timer is cleared before the early return, or a valid name typed just before
  // a broken one would still be asked about.
  const enterUserName = (name: string) => {
    setUserName(name);
    setChecked(null);
    const message = validateUsername(name);
    setBroken(message);
    clearTimeout(typing.current);
    if (message) return;
    const check = () => loginBloc.add({ type: "CheckUsername", userName: name });
    typing.current = window.setTimeout(check, typingMs);
  };

  // Sends no check. The pending one belongs to the name typed before, so it is cancelled along
  // with that name's reply and error.
  const pick = (name: string) => {
    clearTimeout(typing.current);
    setUserName(name);
    setPicked(name);
    setChecked(null);
    setBroken(null);
  };

  const suggestUserName = async () => {
    if (nickname === askedNickname.current || !nickname.trim()) return;
    // Set before the wait, so focusing the field again meanwhile doesn't ask twice. No reply
    // empties the list, and the same nickname isn't asked about again until another one has been.
    askedNickname.current = nickname;
    setSuggestions((await loginBloc.getUserNameSuggestion(nickname)) ?? []);
  };

  // The button isn't disabled while something is lacking, so each early return here tells the user
  // what it is, except while the form is already on its way. After a failed check, such as 503 or
  // no answer, the press only starts a new check and the user has to press again; after a 409 it
  // shows the toast.
  const signUp = () => {
    if (!source) return showTopToast("please selected source");
    if (sending) return;
    if (!isOnline()) return showTopToast("Check your Internet Connection");
    if (!isAvailable) {
      if (!isValid) setBroken(validateUsername(userName));
      // The last check had no answer.
      else if (answer && isFailure(answer.statusCode)) return enterUserName(userName);
      return showTopToast("Please Enter Username");
    }
    // The Persian sentence continues after the name, so it is put together from two texts around
    // it.
    const message = isPersian()
      ? `${text("Your User Name ")}${userName}${text(" Will be")}`
      : `${text("Your User Name Will be ")}${userName}`;
    confirmOnline(message, () =>
      loginBloc.add({ type: "NewUsernameEntered", userName, age, source, title: nickname }),
    );
  };

  return (
    <SignInPanel
      title={text("Create an account")}
      follows
      lower={
        <button
          type="button"
          className={styles.main}
          data-ready={isAvailable && source !== null}
          aria-busy={sending}
          onClick={signUp}
        >
          {sending ? <BouncingDots /> : text("Sign Up")}
        </button>
      }
    >
      <TextField
        label={text("Nickname")}
        error={null}
        autoComplete="nickname"
        enterKeyHint="next"
        value={nickname}
        onChange={({ target }) => setNickname(target.value)}
      />
      <p>
        {text("Pick a username for your new account")}
        <small>{text("You can not change it later")}</small>
      </p>
      <TextField
        label={text("UserName")}
        error={error && text(error)}
        mark={<Mark isAvailable={isAvailable} isChecking={isValid && !answer} isWrong={error !== null} />}
        autoComplete="username"
        autoCapitalize="none"
        spellCheck={false}
        enterKeyHint="done"
        value={userName}
        onFocus={suggestUserName}
        onChange={({ target }) => enterUserName(target.value)}
      />
      {suggestions.length > 0 && (
        <div className={styles.suggestions}>
          {suggestions.map((name) => (
            <button key={name} type="button" onClick={() => pick(name)}>
              {name}
            </button>
          ))}
        </div>
      )}
      <h2>{text("How old are you ?")}</h2>
      <AgeWheel age={age} onChange={setAge} />
      <fieldset className={styles.sources}>
        <legend>{text("I found you from:")}</legend>
        {sources.map(({ key, label, Icon }) => (
          <label key={key}>
            <input type="radio" name="source" checked={source === key} onChange={() => setSource(key)} />
            <Icon size={30} stroke={1.5} />
            <span>{text(label)}</span>
          </label>
        ))}
      </fieldset>
    </SignInPanel>
  );
}

/**
 * True where the reply says nothing about the name itself: null and 503 are failures, 409 is not.
 */
const isFailure = (statusCode: number | null): boolean => statusCode === null || statusCode >= 500;

/**
 * Null is dealt with first because isFailure holds for it too, and it has a message of its own.
 * What is left below 500 is told as a taken name.
 */
const refusal = (statusCode: number | null): TextKey => {
  if (statusCode === null) return "Check your Internet Connection and try again.";
  return isFailure(statusCode) ? "Something were Wrong! please try again" : "Username is exist in TAVLO";
};

/**
 * The order matters: a picked suggestion has no reply yet, so isChecking is true for it as well,
 * and it must show the tick rather than the spinner.
 */
function Mark(props: { isAvailable: boolean; isChecking: boolean; isWrong: boolean }) {
  if (props.isAvailable) return <IconCircleCheckFilled size={22} color="var(--primary)" />;
  if (props.isWrong) return <IconCircleXFilled size={22} color="var(--error)" />;
  return props.isChecking && <Spinner size={20} />;
}
