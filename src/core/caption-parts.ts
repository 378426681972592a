export interface CaptionPart {
  kind: "text" | "tag" | "mention" | "link";
  text: string;
  /** Where it begins in the whole text. */
  start: number;
}

/** What a hashtag holds besides letters. */
const tagSign = String.raw`\p{Nd}_\u200C\u200D\uA67E\u05BE\u05F3\u05F4\uFF5E\u301C\u309B\u309C\u30A0\u30FB\u3003\u0F0B\u0F0C\u00B7`;

/** A "#" or "@" within an address belongs to the address: what begins first wins. */
const symbols = new RegExp(
  [
    String.raw`(?<link>https?://[-a-z0-9.]+(?::\d+)?(?:/[-a-z0-9+&@#/%=~_|!:,.;]*)?(?:\?[a-z0-9+&@#/%=~_|!:,.;\u200C\u200B]*)?)`,
    // A keycap is no hashtag, and neither is a number.
    String.raw`(?<tag>[#＃](?![\uFE0F\u20E3])[${tagSign}]*[\p{L}\p{M}][\p{L}\p{M}${tagSign}]*)`,
    String.raw`(?<mention>@[a-z0-9_.](?:_(?!\.|_-)|\.(?!_-|\.)|[a-z0-9@])*)`,
  ].join("|"),
  "giu",
);

/**
 * Web addresses as people type them: the first word may be missing, and a sentence may end behind them. At home the app
 * may have no name, only a number and a port. A run of letters is looked at only from its beginning, so that the time
 * grows with the text and not with its square.
 */
const addresses = (() => {
  const [letter, path] = [String.raw`[a-zA-Z\d.-]`, String.raw`a-zA-Z\d/=&#%_~*@+$-`];
  const rest = String.raw`(?:[${path}?.!'();:,[\]]*[${path}])?`;
  const prefixed = String.raw`(?:(?:[Hh]ttps?|ftps?)://|(?<!${letter})www\.)${letter}+(?:\.[a-zA-Z]{2,}|:\d)`;
  const bare = String.raw`(?<!${letter})${letter}+\.(?:com|org|app|ir)\b`;
  return new RegExp(`(?<link>(?:${prefixed}|${bare})${rest})`, "g");
})();

/** Cuts a text into hashtags, mentions, web addresses and what lies between them. */
export const captionParts = (text: string): CaptionPart[] => cut(text, symbols);

/** Cuts a chat message into web addresses and what lies between them. */
export const messageParts = (text: string): CaptionPart[] => cut(text, addresses);

function cut(text: string, pattern: RegExp): CaptionPart[] {
  const parts: CaptionPart[] = [];
  let end = 0;
  for (const { 0: found, index, groups } of text.matchAll(pattern)) {
    if (index > end) parts.push({ kind: "text", text: text.slice(end, index), start: end });
    parts.push({ kind: groups!.link ? "link" : groups!.tag ? "tag" : "mention", text: found, start: index });
    end = index + found.length;
  }
  if (end < text.length) parts.push({ kind: "text", text: text.slice(end), start: end });
  return parts;
}
