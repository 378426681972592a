import IconChevronDown from "@tabler/icons-react/icons/IconChevronDown";
import { useEffect, useState } from "react";
import {
  isPersian,
  type Language,
  language,
  languageNames,
  latinDigits,
  localDigits,
  supportedLocales,
} from "~/core/translations";
import { countryCodeServer } from "~/data/client/base-domain";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { setLanguage } from "~/data/settings/appearance";
import { CornerButton } from "~/ui/buttons/action-buttons";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { go } from "~/ui/navigation/screens";
import { correctTyped } from "~/ui/text/correct-typed";
import { TextField } from "~/ui/text/text-field";
import { versionText } from "~/ui/text/version-text";
import { checkOnline, confirmOnline } from "./confirm-online";
import { countryByCallingCode, flagOf, isMobileNumber, writtenNumber } from "./countries";
import { showCountryCodeSheet } from "./country-code-sheet";
import { requestCode } from "./resend-code";
import styles from "./sign-in.module.css";
import { SignInPanel } from "./sign-in-panel";
import type { StepProps } from "./sign-in-steps";
import { text } from "./texts";

const report = (status: string) =>
  sendAnalyticsEvent("login_screen", "login_entrance", { login_entrance_status: status });

/** The first step: the mobile number. */
export function NumberStep({ signIn }: StepProps) {
  const { digits, country: chosen } = useNotifier(signIn.state);
  const serverCode = useNotifier(countryCodeServer);
  const country = chosen ?? countryByCallingCode(serverCode);
  const [isNumberValid, setNumberValid] = useState(true);

  useEffect(() => report("init_page"), []);

  const correct = (typed: string) => {
    // The number pad of a Persian iPhone has no other digits than Persian ones.
    const onlyDigits = latinDigits(typed).replace(country.callingCode, "").replace(/\D/g, "");
    return country.callingCode === "+98" ? onlyDigits.replace(/^0+/, "") : onlyDigits;
  };
  const enter = (digits: string) => {
    signIn.enterNumber({ digits });
    setNumberValid(isMobileNumber(country.callingCode + digits));
  };

  const submit = () => {
    if (!checkOnline()) return;
    const number = country.callingCode + digits;
    const isValid = isMobileNumber(number);
    setNumberValid(isValid);
    if (!isValid) return;
    const send = () => {
      void requestCode(signIn, number);
      report("button_pressed");
    };
    const message = text("We’ll send the code to {number}", { number: writtenNumber(number) });
    confirmOnline(message, send, text("Is this your number?"));
  };

  const chooseCountry = async () => {
    const country = await showCountryCodeSheet();
    if (country) signIn.enterNumber({ country });
  };

  return (
    <SignInPanel
      title={text("Welcome to Tavlo")}
      lower={
        <>
          <CornerButton filled onClick={submit}>
            {text("Request code")}
          </CornerButton>
          <Consent />
          <p className={styles.version}>{versionText()}</p>
        </>
      }
    >
      <img className={styles.logo} src="/assets/logo.svg" alt="" />
      <p>{text("We’ll text a verification code to your mobile number.")}</p>
      <div className={styles.number}>
        <button
          type="button"
          aria-label={`${text("Choose your country")}: ${localDigits(country.callingCode)}`}
          onClick={chooseCountry}
        >
          <span className={styles.flag}>{flagOf(country)}</span>
          {localDigits(country.callingCode)}
          <IconChevronDown size={14} />
        </button>
        <TextField
          label={text("Mobile number")}
          error={
            isNumberValid
              ? null
              : text("Check the number. Example: {number}", { number: localDigits("9123456789") })
          }
          type="tel"
          inputMode="numeric"
          autoComplete="tel-national"
          enterKeyHint="done"
          autoFocus
          value={digits}
          onChange={({ target }) => enter(correctTyped(target, correct))}
          onKeyDown={({ key }) => key === "Enter" && submit()}
        />
      </div>
      <LanguageChoice />
    </SignInPanel>
  );
}

const LanguageChoice = () => (
  <label className={styles.language}>
    <select
      aria-label={text("Language")}
      value={language.value}
      onChange={({ target }) => setLanguage(target.value as Language)}
    >
      {supportedLocales.map((locale) => (
        <option key={locale} value={locale}>
          {languageNames[locale]}
        </option>
      ))}
    </select>
    <IconChevronDown size={18} />
  </label>
);

/** A sentence with two links in it, each where the language wants it. */
function Consent() {
  const sentence = text("By signing up, you agree to our {terms} and {policy}", {
    terms: `|${text("terms")}|`,
    policy: `|${text("privacy policy")}|`,
  });
  return (
    <p className={styles.consent} dir={isPersian() ? "rtl" : "ltr"}>
      {sentence.split("|").map((part, index) =>
        index % 2 === 0 ? (
          part
        ) : (
          <button key={part} type="button" onClick={() => void go("privacyPolicy", {})}>
            {part}
          </button>
        ),
      )}
    </p>
  );
}
