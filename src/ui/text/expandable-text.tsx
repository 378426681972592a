import { useEffect, useRef, useState } from "react";
import { cutAtCharacter } from "~/core/characters";
import { captionDirection } from "~/core/text-direction";
import { text as translated } from "../first-texts";
import { type Opened, open } from "../navigation/navigation";
import { go } from "../navigation/screens";
import { pagerIsDragged } from "../pager/pager-is-dragged";
import styles from "./expandable-text.module.css";
import { LinkedText, type LinkedTextProps } from "./linked-text";

interface ExpandableTextProps extends Omit<LinkedTextProps, "length" | "beforeOpening"> {
  /** A caption lies over the post's picture: white, and opened in a sheet instead of in place. */
  isCaption?: boolean;
  /** The post that was reposted here. */
  mainPostId?: string | null;
}

/** How much shows until the reader asks for more: two lines, or the words within a hundred characters. */
function shortLength(text: string): number {
  const secondBreak = text.indexOf("\n", text.indexOf("\n") + 1);
  const start = secondBreak < 0 ? text : text.slice(0, secondBreak + 1);
  if (start.length <= 100) return start.length;
  const lastWord = start.slice(0, 100).search(/\s\S*$/);
  return lastWord > 50 ? lastWord : cutAtCharacter(start, 100).length;
}

/** A text that somebody wrote, with its hashtags, mentions and web addresses to tap; a long one starts short. */
export function ExpandableText(props: ExpandableTextProps) {
  const { text, isCaption = false, mainPostId, ...linked } = props;
  const [isExpanded, setIsExpanded] = useState(false);
  const sheet = useRef<Opened<void> | null>(null);
  const own = useRef<HTMLDivElement>(null);
  const length = shortLength(text);

  // A caption doesn't outlive its post, nor the post's leaving the middle of the screen.
  useEffect(() => {
    const close = () => sheet.current?.close();
    const stop = pagerIsDragged.listen((isScrolling) => isScrolling && close());
    return () => {
      stop();
      close();
    };
  }, []);

  const toggle = async () => {
    if (!isCaption) return setIsExpanded(!isExpanded);
    // It stands on what the post stands on, such as the tab bar.
    const below =
      innerHeight - (own.current!.closest("[data-post]")?.getBoundingClientRect().bottom ?? innerHeight);
    sheet.current = open("sheet", ({ close }) => <CaptionSheet {...props} below={below} close={close} />, {
      label: translated("Caption"),
      playsOn: true,
    });
    setIsExpanded(true);
    await sheet.current.closed;
    setIsExpanded(false);
  };

  if (isCaption && isExpanded) return null;
  return (
    <div
      ref={own}
      className={`${styles.text} ${isCaption ? styles.caption : ""}`}
      dir={captionDirection(text)}
    >
      <LinkedText {...linked} text={text} length={isExpanded ? undefined : length} />
      {(length < text.length || mainPostId) && (
        <button
          type="button"
          className={styles.toggle}
          aria-expanded={isExpanded}
          onClick={() => void toggle()}
        >
          {isExpanded ? translated("Show less") : `… ${translated("More")}`}
        </button>
      )}
    </div>
  );
}

type CaptionSheetProps = ExpandableTextProps & { below: number; close: () => void };

function CaptionSheet({ text, mainPostId, below, close, ...linked }: CaptionSheetProps) {
  const openMainPost = () => {
    close();
    void go("post", { postId: mainPostId!, seenIn: { list: "URL" } });
  };
  return (
    <div
      className={`${styles.text} ${styles.caption} ${styles.panel}`}
      style={{ marginBottom: below }}
      dir={captionDirection(text)}
    >
      {mainPostId && (
        <button type="button" className={styles.mainPost} onClick={openMainPost}>
          {translated("Show original post")}
        </button>
      )}
      <LinkedText {...linked} text={text} beforeOpening={close} />
      <button type="button" className={styles.toggle} onClick={close}>
        {translated("Show less")}
      </button>
    </div>
  );
}
