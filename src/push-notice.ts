import type { Language } from "./core/translations";
import type { DataNotification, NotificationDataType } from "./data/models/push-notification";

interface Group {
  /** A later notification of the same group takes the place of the one before. */
  tag: string;
  title: string;
  body: Record<Language, (push: DataNotification) => string>;
}

const about = (english: string, persian: string): Group["body"] => ({
  en: ({ pageName }) => `${pageName}:${english}`,
  fa: ({ pageName }) => `${pageName}:${persian}`,
});

const groups: Record<NotificationDataType, Group> = {
  LIKE: { tag: "LIKE_GROUP_KEY", title: "LIKE", body: about("Liked your post", "پست شما را پسندید") },
  FOLLOW: {
    tag: "FOLLOW_GROUP_KEY",
    title: "FOLLOW",
    body: about("Starting following you", "شروع کرد به دنبال کردن شما"),
  },
  MENTION_POST: {
    tag: "MENTION_GROUP_KEY",
    title: "MENTION",
    body: about("Mentioned you in a post", "در یک پست به شما اشاره کرد"),
  },
  MENTION_COMMENT: {
    tag: "MENTION_GROUP_KEY",
    title: "MENTION",
    body: about("Mentioned you in a comment", "در یک کامنت به شما اشاره کرد"),
  },
  COMMENT: {
    tag: "COMMENT_GROUP_KEY",
    title: "COMMENT",
    body: {
      en: ({ pageName, body }) => `${pageName}Commented:${body ?? ""}`,
      fa: ({ pageName, body }) => `${pageName}نظر داد:${body ?? ""}`,
    },
  },
  GLOBAL_MESSAGE: {
    tag: "GLOBAL_MESSAGE_GROUP_KEY",
    title: "Tavlo",
    body: { en: ({ body }) => body ?? "", fa: ({ body }) => body ?? "" },
  },
};

/** The notification for a push that arrives while the app isn't on the screen. */
export function pushNotice(push: DataNotification, language: Language) {
  const group = push.type ? groups[push.type] : null;
  if (!group) return { title: "Attention", body: push.pageName ?? "", tag: "ATTENTION" };
  return { title: group.title, body: group.body[language](push), tag: group.tag };
}
