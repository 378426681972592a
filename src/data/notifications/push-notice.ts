import { quoted } from "~/core/text-direction";
import { texts } from "~/core/translations";
import type { DataNotification, NotificationDataType } from "./push-notification";

const text = texts({
  "{name} commented: {comment}": "{name} نظر داد: {comment}",
  "{name} liked your post": "{name} پست شما را پسندید",
  "{name} mentioned you in a comment": "{name} در نظری از شما نام برد",
  "{name} mentioned you in a post": "{name} در پستی از شما نام برد",
  "{name} started following you": "{name} شما را دنبال کرد",
  "News from {name}": "خبر تازه‌ای از {name}",
  Tavlo: "تاولو",
});

interface Kind {
  /** A later notification with the same tag takes the place of the one before. */
  tag: string;
  say: (name: string, body: string) => string;
}

const kinds: Record<NotificationDataType, Kind> = {
  LIKE: { tag: "LIKE_GROUP_KEY", say: (name) => text("{name} liked your post", { name }) },
  FOLLOW: {
    tag: "FOLLOW_GROUP_KEY",
    say: (name) => text("{name} started following you", { name }),
  },
  MENTION_POST: {
    tag: "MENTION_GROUP_KEY",
    say: (name) => text("{name} mentioned you in a post", { name }),
  },
  MENTION_COMMENT: {
    tag: "MENTION_GROUP_KEY",
    say: (name) => text("{name} mentioned you in a comment", { name }),
  },
  COMMENT: {
    tag: "COMMENT_GROUP_KEY",
    say: (name, comment) => text("{name} commented: {comment}", { name, comment: quoted(comment) }),
  },
  GLOBAL_MESSAGE: { tag: "GLOBAL_MESSAGE_GROUP_KEY", say: (_, body) => body },
};

/**
 * The device's notification for a push. `body` also tells of it on the page. `account` names whose it is, where the
 * user has several.
 */
export function pushNotice({ type, pageName, body }: DataNotification, account: string | null = null) {
  const name = pageName ?? "";
  const title = [text("Tavlo"), account].filter(Boolean).join(" · ");
  if (!type) return { title, tag: "ATTENTION", body: text("News from {name}", { name }) };
  const { tag, say } = kinds[type];
  return { title, tag, body: say(name, body ?? "") };
}
