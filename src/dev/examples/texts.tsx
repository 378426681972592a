/*
 * Shows fields for writing and texts that can be expanded. The value of each field lives in
 * `Texts` and goes back into the field on every change. The emoji panel is tied to the field of
 * several lines through a shared ref. The texts below get the same known mentions and tags, with
 * samples that mix scripts, emojis, an address and markup.
 */
import { useRef, useState } from "react";
import { showToast } from "~/core/toast";
import { ContentMention, Tag } from "~/data/posts/post";
import { EmojiPanel } from "~/ui/emoji/emoji-panel";
import { ExpandableText } from "~/ui/text/expandable-text";
import { TypeAheadField } from "~/ui/text/type-ahead-field";
import { WritingBar } from "~/ui/text/writing-bar";
import { Example } from "../example";
import { picture } from "../samples";

/**
 * Four lines that mix both writing directions, with a tag, a mention and an address. The family in
 * the last line is several emojis held together by joiners, so cutting the string in between would
 * take it apart.
 */
const caption = `غروب #تهران از بام شهر 🌇 with @sara.ahmadi
عکاسی با گوشی، no filter!
More pictures at https://example.com/albums/tehran#sunset
👨‍👩‍👧‍👦 خانواده هم بود`;
/**
 * The page id differs from the mention in `caption` by its capitals, whereas the tag is written
 * the same, with its sign.
 */
const known = {
  mentions: [ContentMention.create({ pageId: "Sara.Ahmadi" })],
  tags: [Tag.create({ tagName: "#تهران" })],
};
const cities = ["Tehran", "Tabriz", "Shiraz", "شیراز", "تهران", "Isfahan", "Mashhad"];

export default function Texts() {
  const [typed, type] = useState("");
  const [story, tell] = useState("");
  // Given to both the field of several lines and `EmojiPanel`, so the panel can reach that field
  // although the two aren't nested.
  const field = useRef<HTMLTextAreaElement>(null);
  const [words, write] = useState("");
  // A ref of its own, so the emoji panel stays with the other field.
  const writing = useRef<HTMLTextAreaElement>(null);
  const [history, setHistory] = useState(["sunset", "غروب", "street food"]);
  // Without any text the history is offered. Otherwise cities are matched by their beginning,
  // whatever the case: "t" gives Tehran and Tabriz, "TEH" gives Tehran alone, and "x" gives an
  // empty list.
  const suggest = async (text: string) =>
    text ? cities.filter((city) => city.toLowerCase().startsWith(text.toLowerCase())) : history;
  return (
    <>
      <Example title="Field with suggestions and a history: Tehran, Tabriz, شیراز">
        <TypeAheadField
          value={typed}
          onChange={type}
          suggest={suggest}
          onSelected={(city) => {
            // The field shows only what `typed` holds, so a chosen city has to be written back
            // here.
            type(city);
            showToast(city);
          }}
          onRemove={(city) => setHistory(history.filter((other) => other !== city))}
          placeholder="Search"
        />
      </Example>
      <Example title="Several lines, with emojis for them">
        <TypeAheadField
          value={story}
          onChange={tell}
          suggest={async () => []}
          onSelected={tell}
          placeholder="Describe your post..."
          isMultiline
          field={field}
        />
      </Example>
      <EmojiPanel field={field} />
      <Example title="Writing to others">
        <WritingBar
          field={writing}
          value={words}
          hint="Say something…"
          onChange={write}
          onSend={() => {
            // `words` belongs to this render, so the toast shows what was sent even though the
            // field is emptied right after.
            showToast(words);
            write("");
          }}
        />
      </Example>
      <Example title="Comment: short, two lines, long; opens in place">
        <ExpandableText {...known} text="سلام! Nice one 👏" />
        <ExpandableText {...known} text={caption} />
        <ExpandableText {...known} text={"An English sentence with سلام in the middle. ".repeat(230)} />
      </Example>
      <Example title="Markup stays text">
        <ExpandableText {...known} text="<b>bold?</b> <img src=x onerror=alert(1)> &amp;" />
      </Example>
      <div
        style={{
          height: 260,
          padding: "120px 80px 0 16px",
          background: `url("${picture(9)}") center / cover`,
        }}
      >
        <ExpandableText {...known} text={caption} isCaption mainPostId="2" />
      </div>
    </>
  );
}
