import { type Infer, integer, record, text } from "../record";

/** The server's record of one like, save or follow; undoing it sends the first two back. */
export const Interaction = record(
  {
    id: text,
    creationTimestampUuid: text,
    /** Of a follow: 1 waits for the page's approval. */
    status: integer.as("followStatus").or(0),
  },
  0,
);
export type Interaction = Infer<typeof Interaction>;
