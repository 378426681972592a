import { text } from "~/core/translations";
import type { CoachMark } from "~/ui/hints/coach-marks";

/** Explains where a second account is added; the profile's own hints begin with it. */
export const targetFocus = (): CoachMark => ({
  target: document.querySelector('[data-tab="profile"]'),
  title: text("Add Tavlo Account"),
  text: text("You can have more than one user account.Double click on this button to add a user account"),
  image: "/assets/images/switch.png",
});
