import { type Infer, list, real, record, text } from "../record";
import { hrefAt } from "./links";

/** One colour filter: a clip that lies over a picture for a while. */
export const ColorFilterResponse = record({
  name: text.as("filterName"),
  url: hrefAt(0).required(),
  duration: real,
});
export type ColorFilterResponse = Infer<typeof ColorFilterResponse>;

/** A page of colour filters; without a further page `moreLink` is empty. */
export const ColorFiltersResponse = record({
  filters: list(ColorFilterResponse, { onBadElement: "fail" }),
  moreLink: hrefAt(0).or(""),
});
export type ColorFiltersResponse = Infer<typeof ColorFiltersResponse>;
