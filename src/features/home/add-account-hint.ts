import type { CoachMark } from "~/ui/hints/coach-marks";
import { text } from "./texts";

/** Explains where a second account is added; the profile's own hints begin with it. */
export const addAccountHint = (): CoachMark => ({
  target: document.querySelector('[data-tab="profile"]'),
  title: text("Add a Tavlo account"),
  text: text("You can have more than one account. Tap this button twice to add one."),
  image: "/assets/images/switch.png",
});
