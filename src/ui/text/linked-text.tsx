import { type MouseEvent, useMemo } from "react";
import { bareTag } from "~/core/bare-tag";
import { type CaptionPart, captionParts, messageParts } from "~/core/caption-parts";
import { isPagePath, readLink } from "~/core/page-paths";
import { captionDirection } from "~/core/text-direction";
import { showToast } from "~/core/toast";
import type { ContentMention, Tag } from "~/data/posts/post";
import type { SeenIn } from "~/data/posts/seen-in";
import { followWithin } from "~/platform/launches";
import { openOutside } from "~/platform/open-outside";
import { settings } from "~/platform/settings";
import { text as translated } from "../first-texts";
import { go } from "../navigation/screens";
import { openPage } from "../people/open-page";
import styles from "./expandable-text.module.css";

export interface LinkedTextProps {
  text: string;
  /** In a chat message addresses count without "http" too, and nothing else does. */
  isMessage?: boolean;
  /** How much of it shows; a name or address cut there still leads to the whole one. */
  length?: number;
  /** The pages and hashtags that the server knows the text to name. Without a list such names are no links. */
  mentions?: readonly ContentMention[];
  tags?: readonly Tag[];
  /** Without it, whoever opens a page comes from the feed, as the server knows it. */
  seenIn?: SeenIn;
  postId?: string;
  beforeOpening?: () => void;
}

/** A name may end a sentence. */
const same = (name: string | null, written: string) =>
  name?.toLowerCase() === written.toLowerCase() ||
  name?.toLowerCase() === written.toLowerCase().replace(/\.+$/, "");

/** The text of another user, as text alone; what it names can be tapped. */
export function LinkedText({ text, length = text.length, mentions, tags, ...origin }: LinkedTextProps) {
  const { isMessage = false } = origin;
  const parts = useMemo(() => (isMessage ? messageParts(text) : captionParts(text)), [text, isMessage]);
  const { seenIn, postId, beforeOpening } = origin;
  const shown = ({ text, start }: CaptionPart) =>
    start + text.length < length ? text : text.slice(0, length - start).trimEnd();

  const follow = (event: MouseEvent, { kind, text }: CaptionPart) => {
    event.preventDefault();
    beforeOpening?.();
    if (kind === "link") return openAddress(whole(text));
    const name = text.slice(1);
    const page = kind === "mention" && mentions?.findLast(({ pageId }) => same(pageId, name));
    const tag = kind === "tag" && tags?.findLast(({ tagName }) => same(bareTag(tagName ?? ""), name));
    if (page) return openPage(page, seenIn ?? { list: "FEED" }, postId);
    if (tag) {
      return go("hashtag", { tagName: bareTag(tag.tagName!), seenIn: seenIn ?? { list: "NULL" }, postId });
    }
    showToast(translated("This is no longer available."));
  };

  return parts
    .filter(({ start }) => start < length)
    .map((part) =>
      part.kind === "text" || (part.kind === "tag" && !tags) || (part.kind === "mention" && !mentions) ? (
        shown(part)
      ) : (
        <a
          key={part.start}
          className={styles.link}
          href={address(part)}
          dir={captionDirection(part.text)}
          onClick={(event) => void follow(event, part)}
        >
          {shown(part)}
        </a>
      ),
    );
}

/** An address as the browser needs it. */
const whole = (text: string): string => (/^[a-z]+:/i.test(text) ? text : `https://${text}`);

/** Another tab would take over from this one, so links to the app open here. */
function openAddress(text: string): void {
  const url = URL.parse(text);
  const isOwn = url?.origin === location.origin && isPagePath(url.pathname);
  // Other apps of the network share its own address, and nobody changes that within an encrypted message.
  const isOfNetwork = url?.host === URL.parse(settings.websiteUrl)?.host;
  if (url && (isOwn || (isOfNetwork && readLink(url.pathname)))) followWithin(url);
  else openOutside(text);
}

/** What the browser offers to copy or to open apart from the app. */
const address = ({ kind, text }: CaptionPart): string =>
  kind === "link" ? whole(text) : `/${kind === "tag" ? "tag" : "u"}/${encodeURIComponent(text.slice(1))}`;
