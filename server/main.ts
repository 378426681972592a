import { createServer } from "node:http";
import { createSecureServer } from "node:http2";
import { type ServerType, serve } from "@hono/node-server";
import type { Hono } from "hono";
import { createApp } from "./app";
import { realServer } from "./gateway";
import { createSampleServer } from "./sample";
import { apiBase, mediaPort, port, tls } from "./settings";

const secure = { createServer: createSecureServer, serverOptions: { ...tls, allowHTTP1: true } };

function listen(fetch: Hono["fetch"], at: number, whenOpen: () => void): void {
  const options = { fetch, port: at, ...(tls ? secure : { createServer }) };
  const server: ServerType = serve(options as Parameters<typeof serve>[0], whenOpen);
  server.on("error", (error: NodeJS.ErrnoException) => {
    if (error.code !== "EADDRINUSE") throw error;
    console.error(`Port ${at} is in use. Choose others: PORT=9000 npm start`);
    process.exit(1);
  });
}

const sample = apiBase ? null : createSampleServer();
const upstream = apiBase ? realServer(apiBase) : sample!;
listen(createApp(upstream).fetch, port, () => {
  console.log(`Tavlo is open at ${tls ? "https" : "http"}://localhost:${port}`);
  if (sample) {
    console.log(
      "The sample network runs with it. Sign in with 912 000 0001 (Iran, +98); the code is printed here.",
    );
  }
});
if (sample) listen(sample.media.fetch, mediaPort, () => {});
