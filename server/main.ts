import { createServer } from "node:http";
import { createSecureServer } from "node:http2";
import { type ServerType, serve } from "@hono/node-server";
import type { Hono } from "hono";
import { createApp } from "./app";
import { realServer } from "./gateway";
import { createSampleServer } from "./sample";
import { apiBase, mediaPort, port, tls } from "./settings";

const secure = { createServer: createSecureServer, serverOptions: { ...tls, allowHTTP1: true } };

function giveUp(reason: string): never {
  console.error(reason);
  process.exit(1);
}

/** Resolves once the port is open. */
function listen(fetch: Hono["fetch"], at: number): Promise<unknown> {
  const options = { fetch, port: at, ...(tls ? secure : { createServer }) };
  return new Promise((resolve) => {
    const server: ServerType = serve(options as Parameters<typeof serve>[0], resolve);
    server.on("error", (error: NodeJS.ErrnoException) => {
      if (error.code !== "EADDRINUSE") throw error;
      giveUp(`Port ${at} is in use. Choose others: PORT=9000 npm start`);
    });
  });
}

if (apiBase && !/^https?:\/\/[^/]+$/.test(apiBase)) {
  giveUp(`API_BASE is "${apiBase}". It must be a server's address, such as https://api.example.org`);
}
const sample = apiBase ? null : createSampleServer();
if (sample) await listen(sample.media.fetch, mediaPort);
await listen(createApp(apiBase ? realServer(apiBase) : sample!).fetch, port);
console.log(`Tavlo is open at ${tls ? "https" : "http"}://localhost:${port}`);
console.log(
  apiBase
    ? `Requests go to ${apiBase}.`
    : "The sample network runs with it. Sign in with 912 000 0001 (Iran, +98); the code is printed here.",
);
