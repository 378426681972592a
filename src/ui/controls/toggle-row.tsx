import type { TablerIcon } from "@tabler/icons-react";
import styles from "./controls.module.css";

interface ToggleRowProps {
  Icon?: TablerIcon;
  name: string;
  /** What it means, where the name doesn't say it all. */
  detail?: string;
  isOn: boolean;
  onChange: (isOn: boolean) => void;
}

/** One thing that is on or off, in a list of settings. */
export const ToggleRow = ({ Icon, name, detail, isOn, onChange }: ToggleRowProps) => (
  <button
    type="button"
    role="switch"
    aria-checked={isOn}
    className={styles.toggle}
    onClick={() => onChange(!isOn)}
  >
    {Icon && <Icon size={24} />}
    <span>
      {name}
      {detail && <small>{detail}</small>}
    </span>
    <i />
  </button>
);
