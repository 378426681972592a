import { spawn, spawnSync } from "node:child_process";
import { once } from "node:events";
import { existsSync, statSync } from "node:fs";

/** Runs a command in the open; a failure ends this one too. */
export function run(command, ...args) {
  const { status } = spawnSync(command, args, { stdio: "inherit" });
  if (status !== 0) process.exit(status ?? 1);
}

/** The same for several side by side, once all have ended. */
export async function runTogether(...commands) {
  const endings = commands.map((command) => once(spawn(command, { shell: true, stdio: "inherit" }), "exit"));
  if ((await Promise.all(endings)).some(([status]) => status !== 0)) process.exit(1);
}

/** Installs the packages where they are missing or older than the lock file. */
export function installPackages() {
  const installed = "node_modules/.package-lock.json";
  const current =
    existsSync(installed) && statSync(installed).mtimeMs >= statSync("package-lock.json").mtimeMs;
  if (!current) run("npm", "ci", "--no-audit", "--no-fund");
}
