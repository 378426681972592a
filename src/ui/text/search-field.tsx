import IconSearch from "@tabler/icons-react/icons/IconSearch";
import { isPersian } from "~/core/translations";
import styles from "./search-field.module.css";

interface SearchFieldProps {
  /** What can be looked for. */
  hint: string;
  value: string;
  onChange: (value: string) => void;
}

/** Finds something in a list while the user types. */
export const SearchField = ({ hint, value, onChange }: SearchFieldProps) => (
  <label className={styles.search} dir={isPersian() ? "rtl" : "ltr"}>
    <IconSearch size={18} />
    <input type="search" placeholder={hint} value={value} onChange={({ target }) => onChange(target.value)} />
  </label>
);
