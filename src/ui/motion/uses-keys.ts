import { Notifier } from "~/core/notifier";

/** Whether the user goes from one thing to the next by the Tab key. */
export const usesKeys = new Notifier(false);

const tell = (uses: boolean) => {
  if (usesKeys.value !== uses) usesKeys.set(uses);
};
window.addEventListener("keydown", ({ key }) => key === "Tab" && tell(true), { capture: true });
window.addEventListener("pointerdown", () => tell(false), { capture: true });
