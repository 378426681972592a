import { texts } from "~/core/translations";

export const text = texts({
  Theme: "پوسته",
});
