import { showToast } from "~/core/toast";
import { text } from "../texts";

/** Says what can be done where the microphone is kept from the app. */
export const sayMicrophoneIsNeeded = (): void =>
  showToast(text("Allow Tavlo to use the microphone. You may have to do so in your browser’s settings."));
