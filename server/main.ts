import type { Hono } from "hono";
import { createApp } from "./app";
import { realServer } from "./gateway";
import { listen } from "./listen";
import { apiBase, mediaPort, pageSettings, port, tls } from "./settings";

function giveUp(reason: string): never {
  console.error(reason);
  process.exit(1);
}

const open = (fetch: Hono["fetch"], at: number) =>
  listen(fetch, at, tls).catch((error: NodeJS.ErrnoException) => {
    if (error.code !== "EADDRINUSE") throw error;
    giveUp(`Port ${at} is in use. Choose others: PORT=9000 npm start`);
  });

if (apiBase && !/^https?:\/\/[^/]+$/.test(apiBase)) {
  giveUp(`API_BASE is "${apiBase}". It must be a server's address, such as https://api.example.org`);
}
if (apiBase && !pageSettings.chatNonce) {
  giveUp(
    "CHAT_NONCE is missing. Without the one that the network's other clients have, no chat can be read.",
  );
}
if (!tls && (process.env.TLS_CERT || process.env.TLS_KEY)) {
  giveUp("TLS_CERT and TLS_KEY serve only together.");
}
// Beside a real network nothing of it is loaded, since it keeps a secret in the server's folder.
const sample = apiBase ? null : (await import("./sample")).createSampleServer({ isLively: true });
if (sample) await open(sample.media.fetch, mediaPort);
await open(createApp(apiBase ? realServer(apiBase) : sample!).fetch, port);
console.log(`Tavlo is open at ${tls ? "https" : "http"}://localhost:${port}`);
console.log(
  apiBase
    ? `Requests go to ${apiBase}.`
    : "The sample network runs with it. Sign in with 912 000 0001 (Iran, +98); the code is printed here.",
);
