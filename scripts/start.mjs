import { installPackages, run } from "./prepare.mjs";

installPackages();
run("npm", "run", "--silent", "build");
await import("../dist/server/main.js");
