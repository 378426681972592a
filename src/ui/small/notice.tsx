import type { TablerIcon } from "@tabler/icons-react";
import IconCloudOff from "@tabler/icons-react/icons/IconCloudOff";
import { useEffect } from "react";
import { text } from "~/core/translations";
import { onReconnected } from "~/platform/device";
import { PillButton } from "../buttons/action-buttons";
import styles from "./small.module.css";

interface NoticeProps {
  Icon: TablerIcon;
  title?: string;
  message: string;
  /** What the user can do about it. */
  action?: string;
  onAction?: () => void;
}

/** Stands in the middle of a screen that has nothing else to show. */
export const Notice = ({ Icon, title, message, action, onAction }: NoticeProps) => (
  <div className={styles.notice}>
    <Icon size={44} />
    {title && <h2>{title}</h2>}
    <p>{message}</p>
    {onAction && (
      <PillButton filled onClick={onAction}>
        {action}
      </PillButton>
    )}
  </div>
);

/** Says that something couldn't be loaded, and tries again by itself once there is a connection. */
export function RetryNotice({ onRetry, message }: { onRetry: () => void; message?: string }) {
  useEffect(() => onReconnected(() => onRetry()), [onRetry]);
  return (
    <Notice
      Icon={IconCloudOff}
      message={message ?? text("Check your Internet Connection and try again.")}
      action={text("RETRY")}
      onAction={onRetry}
    />
  );
}
