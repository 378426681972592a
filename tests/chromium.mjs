import { spawnSync } from "node:child_process";

/** @param {string} name */
export const onPath = (name) => spawnSync("which", [name], { encoding: "utf8" }).stdout?.trim() || undefined;

export const findChromium = () =>
  process.env.CHROMIUM ?? onPath("chromium") ?? onPath("chromium-browser") ?? onPath("google-chrome");

/** Chromium without all that surrounds a page: journeys take little more than half the time in it. */
export const findShell = () => process.env.CHROMIUM ?? onPath("chromium-headless-shell");

/**
 * How journeys start it. It brings two cameras and a microphone of its own, and needs nobody's leave.
 * @param {string[]} args
 */
export const shellWith = (...args) => ({
  executablePath: findShell() ?? findChromium(),
  args: ["--use-fake-device-for-media-stream=device-count=2", "--use-fake-ui-for-media-stream", ...args],
});
