import IconX from "@tabler/icons-react/icons/IconX";
import { polyfillCountryFlagEmojis } from "country-flag-emoji-polyfill";
import flagFont from "country-flag-emoji-polyfill/dist/TwemojiCountryFlags.woff2?url";
import { useMemo, useState } from "react";
import { isPersian, latinDigits, localDigits } from "~/core/translations";
import { IconButton } from "~/ui/buttons/icon-button";
import { openSheet } from "~/ui/sheets/sheet";
import { SearchField } from "~/ui/text/search-field";
import { type Country, countries, countryNames, flagOf } from "./countries";
import styles from "./country-code-sheet.module.css";
import { text } from "./texts";

// Windows draws no flags of its own.
polyfillCountryFlagEmojis("Country Flags", flagFont);

/** Gives the country that the user picks, or nothing. */
export const showCountryCodeSheet = (): Promise<Country | undefined> =>
  openSheet<Country>(({ close }) => <CountryList choose={close} />, {
    height: "90dvh",
    label: text("Choose your country"),
  }).closed;

function CountryList({ choose }: { choose: (country?: Country) => void }) {
  const [sought, setSought] = useState("");
  const sorted = useMemo(() => {
    const nameOf = countryNames();
    const inEnglish = countryNames("en");
    return countries
      .map((country) => ({ country, name: nameOf(country), english: inEnglish(country) }))
      .sort((a, b) => a.name.localeCompare(b.name));
  }, []);
  const found = sorted.filter(({ country, name, english }) => matches(sought, [name, english], country));
  return (
    <div className={styles.countries} dir={isPersian() ? "rtl" : "ltr"}>
      <div className={styles.handle} />
      <header>
        <h2>{text("Choose your country")}</h2>
        <IconButton name={text("Cancel")} onClick={() => choose()}>
          <IconX size={22} />
        </IconButton>
      </header>
      <SearchField hint={text("Country name or code")} value={sought} onChange={setSought} />
      <p role="status">{found.length === 0 && text("Nothing was found.")}</p>
      <ul>
        {found.map(({ country, name }) => (
          <li key={country.code}>
            <button type="button" onClick={() => choose(country)}>
              <span className={styles.flag}>{flagOf(country)}</span>
              <bdi>{localDigits(country.callingCode)}</bdi>
              <span>{name}</span>
            </button>
          </li>
        ))}
      </ul>
    </div>
  );
}

/** By a part of the name, also the English one, the two letters, or the start of the calling code in any digits. */
function matches(sought: string, names: string[], { code, callingCode }: Country): boolean {
  const wanted = sought.trim().toLowerCase();
  const digits = latinDigits(wanted).replace(/^(\+|00)/, "");
  if (/^\d+$/.test(digits)) return callingCode.slice(1).startsWith(digits);
  return names.some((name) => name.toLowerCase().includes(wanted)) || code.toLowerCase() === wanted;
}
