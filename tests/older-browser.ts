import { api, isMissingIn, javascript } from "../scripts/browser-support.mjs";

/** What a browser such as "safari_ios 16.4" lacks, each as the path to it from the global object. */
function lackOf(browser: string): string[][] {
  const lacking: string[][] = [];
  const collect = (features: object, path: string[]) => {
    for (const [name, feature] of Object.entries(features)) {
      if (isMissingIn(feature, browser)) lacking.push([...path, name]);
      else if (name !== "__compat" && path.length < 1) collect(feature, [...path, name]);
    }
  };
  collect(api, []);
  collect(javascript.builtins!, []);
  return lacking;
}

/** Runs before everything else in the page and in its workers. */
function forget(lacking: string[][]): void {
  type Owner = Record<string, unknown> & { prototype?: Owner };
  const all = globalThis as unknown as Owner;
  for (const path of lacking) {
    const name = path
      .pop()!
      .replace(/_static$/, "")
      .replace(/(.*)_event$/, "on$1");
    const owner = path.reduce<Owner | undefined>((one, part) => one?.[part] as Owner | undefined, all);
    // Journeys read what a notification holds, and film what a video shows.
    if (owner === all.Notification || (owner === all.HTMLMediaElement && name === "captureStream")) continue;
    if (!owner || name === "constructor") continue;
    // Some can't be taken away.
    for (const one of [path[0] === "Window" ? all : owner, owner.prototype])
      if (one) Reflect.deleteProperty(one, name);
  }
}

/** Code that takes from Chromium what another browser lacks. */
export const withoutLackOf = (browser: string) => `(${forget})(${JSON.stringify(lackOf(browser))});`;
