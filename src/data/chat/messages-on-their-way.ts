import { onTheirWay } from "../outbox/on-their-way";
import type { Sending } from "../outbox/sending";
import { newFile, newText, type SentFile, type SentText } from "./sent-messages";

export type SendingMessage = Sending<SentText | SentFile>;

const kinds = [newText.name, newFile.name];

/** Of all that is on its way, what goes to chats, in the order of sending. */
export const messagesOnTheirWay = (all = onTheirWay.value): readonly SendingMessage[] =>
  all.filter(({ kind }) => kinds.includes(kind.name)) as readonly Sending[] as SendingMessage[];
