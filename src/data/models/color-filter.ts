import { Field, type Infer, list, real, record, text } from "../record";
import { hrefAt } from "./links";

/** The filter's clip is kept under its name, which therefore can't lead to another folder. */
const fileName = new Field<string | null>({
  ...text.rules,
  read: (value) => text.rules.read(value)?.split(/[\\/]/).at(-1) ?? null,
});

/** One colour filter: a clip that lies over a picture for a while. */
export const ColorFilterResponse = record({
  name: fileName.as("filterName"),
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
