import type { TablerIcon } from "@tabler/icons-react";
import IconX from "@tabler/icons-react/icons/IconX";
import type { ReactNode } from "react";
import type { Message } from "~/data/chat/message";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { PercentRing } from "~/ui/loading/percent-ring";
import { text } from "../texts";
import styles from "./bubbles.module.css";

interface FileFrameProps {
  message: Message;
  /** What kind of file it is. */
  name: string;
  /** Stands there until there is something to see. */
  Icon?: TablerIcon;
  /** Null where it can't be opened, or not yet. */
  onOpen: (() => void) | null;
  children: ReactNode;
}

/** Around what a photo, video or document shows of itself. All are as large, so that nothing moves when they come. */
export const FileFrame = ({ message, name, Icon, onOpen, children }: FileFrameProps) => (
  <div className={styles.file}>
    <button type="button" aria-label={name} disabled={!onOpen} onClick={() => onOpen?.()}>
      {Icon && <Icon size={32} />}
      {children}
    </button>
    {message.sending && <Progress sending={message.sending} />}
  </div>
);

/** How far a file is on its way. Its sender may end that. */
function Progress({ sending }: { sending: NonNullable<Message["sending"]> }) {
  const state = useNotifier(sending.state);
  if (state.type === "offline" || state.type === "failed") return null;
  return (
    <div className={styles.progress}>
      <PercentRing value={"progress" in state ? state.progress : 0} size={56} lineWidth={4}>
        <button type="button" aria-label={text("Cancel")} onClick={() => sending.close()}>
          <IconX size={24} />
        </button>
      </PercentRing>
    </div>
  );
}
