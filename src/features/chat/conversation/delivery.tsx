import type { TablerIcon } from "@tabler/icons-react";
import IconAlertCircle from "@tabler/icons-react/icons/IconAlertCircle";
import IconCheck from "@tabler/icons-react/icons/IconCheck";
import IconChecks from "@tabler/icons-react/icons/IconChecks";
import IconClock from "@tabler/icons-react/icons/IconClock";
import type { Message } from "~/data/chat/message";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { text } from "../texts";

const Mark = ({ name, Icon, color }: { name: string; Icon: TablerIcon; color?: string }) => (
  <Icon size={16} role="img" aria-label={name} color={color} />
);

function SendingMark({ sending }: { sending: NonNullable<Message["sending"]> }) {
  const hasFailed = useNotifier(sending.state).type === "failed";
  return hasFailed ? (
    <Mark name={text("Not sent")} Icon={IconAlertCircle} color="var(--wrong)" />
  ) : (
    <Mark name={text("Sending…")} Icon={IconClock} />
  );
}

/** How far a message of the user has come: on its way, arrived, or seen by the peer. */
export function Delivery({ sending, isSeen }: { sending: Message["sending"]; isSeen: boolean }) {
  if (sending) return <SendingMark sending={sending} />;
  return isSeen ? (
    <Mark name={text("Seen")} Icon={IconChecks} color="var(--text-link)" />
  ) : (
    <Mark name={text("Sent")} Icon={IconCheck} />
  );
}
