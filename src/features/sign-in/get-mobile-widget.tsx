import IconChevronDown from "@tabler/icons-react/icons/IconChevronDown";
import { useEffect, useState } from "react";
import type { Notifier } from "~/core/notifier";
import { showTopToast } from "~/core/toast";
import {
  isPersian,
  type Language,
  language,
  latinDigits,
  localDigits,
  supportedLocales,
  type TextKey,
  text,
} from "~/core/translations";
import { sendAnalyticsEvent } from "~/data/analytics";
import { chooseLanguage } from "~/data/appearance";
import { countryCodeServer } from "~/data/base-domain";
import { appVersion, isOnline } from "~/platform/device";
import { openWhenLoaded } from "~/ui/dialogs/with-loading";
import { useNotifier } from "~/ui/use-notifier";
import { confirmOnline } from "./confirm-online";
import { type Country, countryByCallingCode, flagOf, isMobileNumber } from "./countries";
import { showCountryCodeSheet } from "./country-code-sheet";
import type { LoginBloc } from "./login-bloc";
import styles from "./sign-in.module.css";
import { SignInPanel } from "./sign-in-panel";
import { TextField } from "./text-field";
import { useLeavingBack } from "./use-leaving-back";

/** What the user has entered so far. */
export interface MobileEntry {
  digits: string;
  /** Null until the user picks one: that of the server then counts. */
  country: Country | null;
}

interface GetMobileWidgetProps {
  entry: Notifier<MobileEntry>;
  loginBloc: LoginBloc;
}

/** The first step: the mobile number. */
export function GetMobileWidget({ entry, loginBloc }: GetMobileWidgetProps) {
  const { digits, country: chosen } = useNotifier(entry);
  const serverCode = useNotifier(countryCodeServer);
  const country = chosen ?? countryByCallingCode(serverCode);
  const [isNumberValid, setNumberValid] = useState(true);
  useLeavingBack();

  useEffect(() => {
    sendAnalyticsEvent("login_screen", "login_entrance", { login_entrance_status: "init_page" });
  }, []);

  const enter = (typed: string) => {
    // The number pad of a Persian iPhone has no other digits than Persian ones.
    const onlyDigits = latinDigits(typed).replace(country.callingCode, "").replace(/\D/g, "");
    const next = country.callingCode === "+98" ? onlyDigits.replace(/^0+/, "") : onlyDigits;
    entry.set({ digits: next, country: chosen });
    setNumberValid(isMobileNumber(country.callingCode + next));
  };

  const requestCode = () => {
    if (!isOnline()) return showTopToast("Check your Internet Connection");
    const number = country.callingCode + digits;
    const isValid = isMobileNumber(number);
    setNumberValid(isValid);
    if (isValid) confirmNumber(number, loginBloc);
  };

  const chooseCountry = async () => {
    const country = await showCountryCodeSheet();
    if (country) entry.set({ digits: entry.value.digits, country });
  };

  return (
    <SignInPanel
      title={text("Welcome To Tavlo")}
      lower={
        <>
          <button type="button" className={styles.main} onClick={requestCode}>
            {text("Request Code")}
          </button>
          <Consent />
          <p className={styles.version}>V {appVersion.split("+")[0]}</p>
        </>
      }
    >
      <img className={styles.logo} src="/assets/logo.svg" alt="" />
      <p>{text("We will sent the verification code to Your Mobile Number.")}</p>
      <div className={styles.number}>
        <button type="button" aria-label={text("Choose region")} onClick={chooseCountry}>
          <span className={styles.flag}>{flagOf(country)}</span>
          {localDigits(country.callingCode)}
          <IconChevronDown size={14} />
        </button>
        <TextField
          label={text("Mobile Number")}
          error={isNumberValid ? null : `${text("e.g: ")}9123456789`}
          type="tel"
          inputMode="numeric"
          autoComplete="tel-national"
          enterKeyHint="done"
          autoFocus
          value={digits}
          onChange={({ target }) => enter(target.value)}
          onKeyDown={({ key }) => key === "Enter" && requestCode()}
        />
      </div>
      <LanguageChoice />
    </SignInPanel>
  );
}

function confirmNumber(number: string, loginBloc: LoginBloc): void {
  const message = isPersian()
    ? `${text("Code to")} ${localDigits(number.slice(1))}${text("will Send")}`
    : `${text("Code will Send to:")}${number}`;
  const send = () => {
    loginBloc.add({ type: "SendCodeToMobile", mobileNumber: number });
    sendAnalyticsEvent("login_screen", "login_entrance", { login_entrance_status: "button_pressed" });
  };
  confirmOnline(message, send, "Confirm Mobile Number");
}

const languageNames: Record<Language, TextKey> = { en: "English", fa: "Persian" };

const LanguageChoice = () => (
  <label className={styles.language}>
    <select
      aria-label={text("Language")}
      value={language.value ?? "en"}
      onChange={({ target }) => void chooseLanguage(target.value as Language)}
    >
      {supportedLocales.map((locale) => (
        <option key={locale} value={locale}>
          {text(languageNames[locale])}
        </option>
      ))}
    </select>
    <IconChevronDown size={18} />
  </label>
);

const openPolicy = () =>
  openWhenLoaded(
    async () => {
      const { PrivacyPolicy } = await import("~/ui/privacy-policy/privacy-policy");
      return <PrivacyPolicy />;
    },
    { overTabs: true },
  );

function Consent() {
  const link = (key: TextKey) => (
    <button type="button" onClick={openPolicy}>
      {text(key)}
    </button>
  );
  const agreement = text("By creating passcode you agree with our ");
  return (
    <p className={styles.consent} dir={isPersian() ? "rtl" : "ltr"}>
      {!isPersian() && agreement}
      {link("Terms & Conditions ")}
      {text("and ")}
      {link("Privacy Policy")}
      {isPersian() && agreement}
    </p>
  );
}
