import { createRequire } from "node:module";

/** @typedef {import("@mdn/browser-compat-data/types").Identifier} Feature */

/** @type {import("@mdn/browser-compat-data/types").CompatData} */
export const { api, css, javascript } = createRequire(import.meta.url)("@mdn/browser-compat-data");

/** @param {string} version */
const versionNumber = (version) => {
  const [major = 0, minor = 0] = version.replace("≤", "").split(".").map(Number);
  return major + minor / 100;
};

/**
 * @param {Feature | undefined} feature
 * @param {string} browser Such as "safari_ios 16.4".
 */
export function isMissingIn(feature, browser) {
  const [name = "", version = ""] = browser.split(" ");
  const support = feature?.__compat?.support[/** @type {"safari_ios"} */ (name)];
  /** @param {string | boolean | null | undefined} since */
  const isPast = (since) => typeof since === "string" && versionNumber(since) <= versionNumber(version);
  return (
    support !== undefined &&
    ![support]
      .flat()
      .some(
        (one) =>
          isPast(one.version_added) &&
          !(isPast(one.version_removed) || one.flags || one.prefix || one.alternative_name),
      )
  );
}
