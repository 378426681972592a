import type { TablerIcon } from "@tabler/icons-react";
import styles from "./settings.module.css";

export interface SettingRow {
  name: string;
  Icon: TablerIcon;
  open: () => unknown;
}

/** The rows of a settings screen; each leads on. */
export const SettingRows = ({ rows }: { rows: readonly SettingRow[] }) =>
  rows.map(({ name, Icon, open }) => (
    <button key={name} type="button" className={styles.row} onClick={() => void open()}>
      <Icon size={25} />
      {name}
    </button>
  ));
