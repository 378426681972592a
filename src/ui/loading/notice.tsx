import type { TablerIcon } from "@tabler/icons-react";
import IconCloudOff from "@tabler/icons-react/icons/IconCloudOff";
import IconMoodSad from "@tabler/icons-react/icons/IconMoodSad";
import { useEffect, useEffectEvent } from "react";
import type { Failure } from "~/core/outcome";
import { failureText } from "~/core/toast";
import { onReconnected } from "~/platform/device";
import { PillButton } from "../buttons/action-buttons";
import { text } from "../first-texts";
import styles from "./notice.module.css";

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
  <div className={styles.notice} role="status">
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

interface FailureNoticeProps {
  failure: Failure;
  onRetry: () => void;
  /** What couldn't be had, where the server's refusal needs a word of its own. */
  message?: string;
}

/** Says why something isn't there. Without an answer it tries again by itself once there is a connection. */
export function FailureNotice({ failure, onRetry, message }: FailureNoticeProps) {
  const isOffline = failure.why === "offline";
  const retry = useEffectEvent(onRetry);
  useEffect(() => (isOffline ? onReconnected(() => retry()) : undefined), [isOffline]);
  return (
    <Notice
      Icon={isOffline ? IconCloudOff : IconMoodSad}
      message={(failure.why === "refused" && message) || failureText(failure)}
      action={text("Try again")}
      onAction={onRetry}
    />
  );
}
