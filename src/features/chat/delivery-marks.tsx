import IconAlertCircle from "@tabler/icons-react/icons/IconAlertCircle";
import IconCheck from "@tabler/icons-react/icons/IconCheck";
import IconChecks from "@tabler/icons-react/icons/IconChecks";
import IconClock from "@tabler/icons-react/icons/IconClock";
import type { Message } from "~/data/chat/live-chat";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { text } from "./list/texts";

/** Stands at a message of the user that is there: whether its reader has seen it. */
export const Ticks = ({ isSeen }: { isSeen: boolean }) =>
  isSeen ? (
    <IconChecks size={18} color="var(--text-link)" aria-label={text("Seen")} />
  ) : (
    <IconCheck size={18} aria-label={text("Sent")} />
  );

/** Stands at one that isn't there yet. */
export function SendingMark({ sending }: { sending: NonNullable<Message["sending"]> }) {
  const { type } = useNotifier(sending.state);
  if (type !== "failed") return <IconClock size={16} aria-label={text("Sending")} />;
  return <IconAlertCircle size={18} color="var(--wrong)" aria-label={text("Not sent")} />;
}
