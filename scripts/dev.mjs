// The app, loaded anew at each change of its code. What it asks the API goes to the app's own server, which is built anew at every start.
import { existsSync } from "node:fs";
import { installPackages, run } from "./prepare.mjs";

installPackages();
// That server has an address of its own, which opens the last build.
if (!existsSync("dist/client/index.html")) run("npx", "vite", "build", "--logLevel", "warn");
run("npx", "vite", "build", "--ssr", "server/main.ts", "--logLevel", "warn");
await import("../dist/server/main.js");

const { createServer } = await import("vite");
const { apiProxy } = await import("./api-proxy.mjs");
const vite = await createServer({ server: { proxy: apiProxy(process.env.PORT ?? 8080) } });
await vite.listen();
console.log("Loaded anew at each change:");
vite.printUrls();
