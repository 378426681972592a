import { createServer } from "node:http";
import { createSecureServer } from "node:http2";
import { type ServerType, serve } from "@hono/node-server";
import { createApp } from "./app";
import { realServer } from "./gateway";
import { createSampleServer } from "./sample";
import { apiBase, port, tls } from "./settings";

const upstream = apiBase ? realServer(apiBase) : createSampleServer();
const app = createApp(upstream);

const secure = { createServer: createSecureServer, serverOptions: { ...tls, allowHTTP1: true } };
const server: ServerType = serve({
  fetch: app.fetch,
  port,
  ...(tls ? secure : { createServer }),
} as Parameters<typeof serve>[0]);

server.on("listening", () => {
  console.log(`Tavlo is open at ${tls ? "https" : "http"}://localhost:${port}`);
  if (!apiBase) {
    console.log(
      "The sample network runs with it. Sign in with 912 000 0001 (Iran, +98); the code is printed here.",
    );
  }
});
server.on("error", (error: NodeJS.ErrnoException) => {
  if (error.code !== "EADDRINUSE") throw error;
  console.error(`Port ${port} is in use. Choose another: PORT=9000 npm start`);
  process.exit(1);
});
