import { type Infer, record, text } from "../record";

/** One thing that the user saw or did, until it is sent to the server. */
export const UserTracking = record(
  {
    action: text,
    env: text,
    envObject: text,
    object: text,
    objectMeta: text,
    /** Milliseconds since 1970, in digits. */
    timestamp: text,
    type: text,
  },
  1,
);
export type UserTracking = Infer<typeof UserTracking>;
