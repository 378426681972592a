import { spawnSync } from "node:child_process";
import { existsSync, readFileSync } from "node:fs";
import { findChromium, findShell, onPath } from "../tests/chromium.mjs";
import { installPackages, run, runTogether } from "./prepare.mjs";

/** A program of the system, from its package manager where this user may install it. */
function findProgram(find, debianPackage) {
  if (!find() && process.getuid?.() === 0 && onPath("apt-get")) {
    spawnSync("apt-get", ["update", "-qq"], { stdio: "inherit" });
    spawnSync("apt-get", ["install", "-y", "-qq", debianPackage], { stdio: "inherit" });
  }
  return find();
}

installPackages();
// Where there is no shell, the whole browser does the same more slowly.
findProgram(findShell, "chromium-headless-shell");
if (!findProgram(findChromium, "chromium") || !findProgram(() => onPath("ffprobe"), "ffmpeg")) {
  console.error(
    "The tests need Chromium and FFmpeg: install them (on Debian: apt-get install chromium ffmpeg), or set CHROMIUM to the browser.",
  );
  process.exit(1);
}

const report = (name) => (existsSync(name) ? JSON.parse(readFileSync(name, "utf8")) : {});

// None of them fills the machine.
await runTogether(
  "npm run --silent check",
  "npx vitest run --reporter=default --reporter=json --outputFile=test-results/logic.json",
  "npm run --silent build",
);
const { numPassedTests: logic = 0 } = report("test-results/logic.json");
// A machine that does other things meanwhile may miss a gesture. What needed another try is named at the end.
run("npx", "playwright", "test", "--retries=2");
const { expected = 0, flaky = 0 } = report("test-results/journeys.json").stats ?? {};
console.log(`${logic + expected + flaky} passed, 0 failed`);
