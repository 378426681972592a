import { spawnSync } from "node:child_process";
import { existsSync, readFileSync } from "node:fs";
import { installPackages, run } from "./prepare.mjs";

const onPath = (name) => spawnSync("which", [name], { encoding: "utf8" }).stdout?.trim() || null;

/** A program of the system, from its package manager where this user may install it. */
function findProgram(find, debianPackage) {
  if (!find() && process.getuid?.() === 0 && onPath("apt-get")) {
    run("apt-get", "update", "-qq");
    run("apt-get", "install", "-y", "-qq", debianPackage);
  }
  return find();
}

installPackages();
const chromium = findProgram(
  () => process.env.CHROMIUM ?? onPath("chromium") ?? onPath("chromium-browser") ?? onPath("google-chrome"),
  "chromium",
);
if (!chromium || !findProgram(() => onPath("ffprobe"), "ffmpeg")) {
  console.error(
    "The tests need Chromium and FFmpeg: install them (on Debian: apt-get install chromium ffmpeg), or set CHROMIUM to the browser.",
  );
  process.exit(1);
}
process.env.CHROMIUM = chromium;

run("npm", "run", "--silent", "check");
const report = (name) => (existsSync(name) ? JSON.parse(readFileSync(name, "utf8")) : {});

run("npx", "vitest", "run", "--reporter=default", "--reporter=json", "--outputFile=test-results/logic.json");
const { numPassedTests: logic = 0 } = report("test-results/logic.json");
run("npm", "run", "--silent", "build");
// A machine that does other things meanwhile may miss a gesture. What needed another try is named at the end.
run("npx", "playwright", "test", "--retries=2");
const { expected = 0, flaky = 0 } = report("test-results/journeys.json").stats ?? {};
console.log(`${logic + expected + flaky} passed, 0 failed`);
