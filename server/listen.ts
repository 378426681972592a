import { createServer, type Server } from "node:http";
import { createSecureServer, type Http2SecureServer } from "node:http2";
import { serve } from "@hono/node-server";
import type { Hono } from "hono";

/** A long video on a slow line takes hours. The limit for the headers stays as short as Node has it. */
const requestTimeout = 6 * 3_600_000;

/** A phone that goes without a word leaves its connection open. Nothing that is under way is silent for so long. */
const longestSilence = 600_000;

/** How much of an upload may be on its way over HTTP/2. With Node's 64 KB a far phone sends 300 KB a second at best. */
const uploadWindow = 4_000_000;

/** A certificate and its key. */
export type Tls = { cert: Buffer; key: Buffer };

function createHttp2Server(options: object, listener: () => void): Http2SecureServer {
  const settings = { initialWindowSize: uploadWindow };
  const server = createSecureServer({ ...options, allowHTTP1: true, settings }, listener);
  return server.on("session", (session) => session.setLocalWindowSize(uploadWindow));
}

/** Opens a port; with a certificate for HTTPS and HTTP/2. */
export function listen(fetch: Hono["fetch"], port: number, tls: Tls | null): Promise<Server> {
  const kind = tls ? { createServer: createHttp2Server, serverOptions: tls } : { createServer };
  return new Promise((resolve, reject) => {
    const server = serve({ fetch, port, ...kind } as Parameters<typeof serve>[0], () =>
      resolve(server),
    ) as Server;
    // The secure server takes these as properties alone.
    server.requestTimeout = requestTimeout;
    server.timeout = longestSilence;
    server.on("error", reject);
  });
}
