import { useEffect, useRef, useState } from "react";
import { ApiUrl } from "~/core/api-url";
import { singleViewScroll } from "~/core/app-notifiers";
import { cutAtCharacter } from "~/core/characters";
import type { EnvType } from "~/core/enumerations";
import { captionDirection } from "~/core/text-direction";
import { text as translate } from "~/core/translations";
import type { ContentMention, Tag } from "~/data/models/post";
import { openPosts } from "../destinations";
import { type Opened, open } from "../navigation";
import styles from "./expandable-text.module.css";
import { LinkedText } from "./linked-text";

interface ExpandableTextProps {
  text: string;
  mentions: readonly ContentMention[];
  /** Without them hashtags are no links. */
  tags?: readonly Tag[];
  envType: EnvType;
  postId: string;
  /** A caption lies over the post's picture: white, and opened in a sheet instead of in place. */
  isCaption?: boolean;
  /** The post that was reposted here. */
  mainPostId?: string | null;
}

/** How much shows until the reader asks for more: two lines, or a hundred characters. */
function shortLength(text: string): number {
  const secondBreak = text.indexOf("\n", text.indexOf("\n") + 1);
  return cutAtCharacter(secondBreak < 0 ? text : text.slice(0, secondBreak + 1), 100).length;
}

/** A text that somebody wrote, with its hashtags, mentions and web addresses to tap; a long one starts short. */
export function ExpandableText(props: ExpandableTextProps) {
  const { text, isCaption = false, mainPostId, ...context } = props;
  const [isExpanded, setIsExpanded] = useState(false);
  const sheet = useRef<Opened<void> | null>(null);
  const length = shortLength(text);

  // A caption doesn't outlive its post, nor the post's leaving the middle of the screen.
  useEffect(() => {
    const close = () => sheet.current?.close();
    const stop = singleViewScroll.listen((isScrolling) => isScrolling && close());
    return () => {
      stop();
      close();
    };
  }, []);

  const toggle = async () => {
    if (!isCaption) return setIsExpanded(!isExpanded);
    sheet.current = open("sheet", ({ close }) => <CaptionSheet {...props} close={close} />, {
      label: translate("Caption"),
      playsOn: true,
    });
    setIsExpanded(true);
    await sheet.current.closed;
    setIsExpanded(false);
  };

  if (isCaption && isExpanded) return null;
  return (
    <div className={`${styles.text} ${isCaption ? styles.caption : ""}`} dir={captionDirection(text)}>
      <LinkedText {...context} text={text} length={isExpanded ? undefined : length} />
      {(length < text.length || mainPostId) && (
        <button
          type="button"
          className={styles.toggle}
          aria-expanded={isExpanded}
          onClick={() => void toggle()}
        >
          {isExpanded ? translate("Show less") : `… ${translate("More")}`}
        </button>
      )}
    </div>
  );
}

function CaptionSheet({ text, mainPostId, close, ...context }: ExpandableTextProps & { close: () => void }) {
  const openMainPost = () => {
    close();
    void openPosts(ApiUrl.getMetadata(mainPostId!), { envType: "URL" });
  };
  return (
    <div className={`${styles.text} ${styles.caption} ${styles.panel}`} dir={captionDirection(text)}>
      {mainPostId && (
        <button type="button" className={styles.mainPost} onClick={openMainPost}>
          {translate("Show Main Post ")}
        </button>
      )}
      <LinkedText {...context} text={text} beforeOpening={close} />
      <button type="button" className={styles.toggle} onClick={close}>
        {translate("Show less")}
      </button>
    </div>
  );
}
