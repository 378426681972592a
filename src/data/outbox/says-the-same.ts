/** Servers keep no blanks around a text, and forms turn its line breaks into CR LF. */
const asKept = (text: string | null | undefined): string => (text ?? "").replace(/\r\n?/g, "\n").trim();

/** Whether a text on the server is the one that was sent. */
export const saysTheSame = (there: string | null | undefined, sent: string): boolean =>
  asKept(there) === asKept(sent);
