import { installPackages, run } from "./prepare.mjs";

installPackages();
console.log("Building the app …");
run("npm", "run", "--silent", "build");
await import("../dist/server/main.js");
