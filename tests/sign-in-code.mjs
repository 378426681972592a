import { build, resolveConfig } from "vite";

async function make() {
  // What is stored has the same names as in the app. By default all that this process builds later would be for developers.
  const { define } = await resolveConfig({}, "build", "production", "production");
  const input = "tests/sign-in-at-once.ts";
  const output = /** @type {const} */ ({ format: "iife", name: "app" });
  const built = await build({
    configFile: false,
    publicDir: false,
    logLevel: "warn",
    resolve: { tsconfigPaths: true },
    define,
    build: { write: false, rolldownOptions: { input, output, preserveEntrySignatures: "strict" } },
  });
  return /** @type {import("vite").Rolldown.RolldownOutput} */ (built).output[0].code;
}

/** @type {Promise<string> | undefined} */
let made;

/** What the app runs at a sign-in, without its screens, as a script for any page. */
export const signInCode = () => (made ??= make());
