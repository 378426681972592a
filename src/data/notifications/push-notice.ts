import { texts } from "~/core/translations";
import type { DataNotification, NotificationDataType } from "./push-notification";

const text = texts({
  "{name} commented: {comment}": "{name} نظر داد: {comment}",
  "{name} liked your post": "{name} پست شما را پسندید",
  "{name} mentioned you in a comment": "{name} در یک نظر از شما نام برد",
  "{name} mentioned you in a post": "{name} در یک پست از شما نام برد",
  "{name} started following you": "{name} شما را دنبال کرد",
});

interface Kind {
  title: string;
  /** A later notification with the same tag takes the place of the one before. */
  tag: string;
  say: (name: string, body: string) => string;
}

const kinds: Record<NotificationDataType, Kind> = {
  LIKE: { title: "LIKE", tag: "LIKE_GROUP_KEY", say: (name) => text("{name} liked your post", { name }) },
  FOLLOW: {
    title: "FOLLOW",
    tag: "FOLLOW_GROUP_KEY",
    say: (name) => text("{name} started following you", { name }),
  },
  MENTION_POST: {
    title: "MENTION",
    tag: "MENTION_GROUP_KEY",
    say: (name) => text("{name} mentioned you in a post", { name }),
  },
  MENTION_COMMENT: {
    title: "MENTION",
    tag: "MENTION_GROUP_KEY",
    say: (name) => text("{name} mentioned you in a comment", { name }),
  },
  COMMENT: {
    title: "COMMENT",
    tag: "COMMENT_GROUP_KEY",
    say: (name, comment) => text("{name} commented: {comment}", { name, comment }),
  },
  GLOBAL_MESSAGE: { title: "Tavlo", tag: "GLOBAL_MESSAGE_GROUP_KEY", say: (_, body) => body },
};

/** The device's notification for a push. `body` also tells of it on the page. */
export function pushNotice({ type, pageName, body }: DataNotification) {
  const name = pageName ?? "";
  if (!type) return { title: "Attention", tag: "ATTENTION", body: name };
  const { title, tag, say } = kinds[type];
  return { title, tag, body: say(name, body ?? "") };
}
