import { type Infer, list, record } from "../record";
import { links } from "./links";
import { DataNotification } from "./push-notification";

/** A page of the activity list. */
export const ContentActivityResponse = record({
  activities: list(DataNotification, { wrapped: true }),
  links,
});
export type ContentActivityResponse = Infer<typeof ContentActivityResponse>;
