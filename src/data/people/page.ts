import { links } from "../links";
import { type Infer, integer, real, record, text, truth } from "../record";

/** The short form of an account, as replies embed it. `pageId` is its user name. */
export const Page = record(
  {
    pageId: text,
    title: text,
    links,
    hasBlockedByUser: truth.or(false),
    score: real,
    scoreTotal: real,
    hasStory: truth,
    isPublic: truth,
    followStatus: integer,
  },
  4,
);
export type Page = Infer<typeof Page>;
