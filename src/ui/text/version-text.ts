import { localDigits } from "~/core/translations";
import { appVersion } from "~/platform/device";
import { text } from "../texts";

export const versionText = (): string =>
  text("Version {number}", { number: localDigits(appVersion.split("+")[0]!) });
