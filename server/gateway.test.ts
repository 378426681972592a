import { execFileSync } from "node:child_process";
import { mkdtempSync, readFileSync, rmSync } from "node:fs";
import { createServer, type RequestListener, type Server } from "node:http";
import { connect } from "node:http2";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { text } from "node:stream/consumers";
import { afterAll, beforeAll, describe, expect, test, vi } from "vitest";
import { createApp } from "./app";
import { realServer } from "./gateway";
import { listen, type Tls } from "./listen";

const portOf = (server: Server) => (server.address() as AddressInfo).port;
const addressOf = (server: Server) => `http://localhost:${portOf(server)}`;

/** Answers as servers of other makes do. */
const answers: Record<string, RequestListener> = {
  "/page": (_, answer) =>
    answer
      .writeHead(200, {
        "Content-Type": "text/html",
        "Cache-Control": "private",
        "x-phi": "hash",
        "Set-Cookie": "usrtr=1; Path=/",
        Connection: "Upgrade, Keep-Alive",
        "Keep-Alive": "timeout=5",
        Upgrade: "h2c",
        "Clear-Site-Data": '"*"',
        Refresh: "0; url=https://elsewhere.example",
        "Strict-Transport-Security": "max-age=1",
      })
      .end("<script>steal()</script>"),
  "/nothing": (_, answer) => answer.writeHead(204, { "Content-Type": "application/json" }).end(),
  "/moved": (_, answer) => answer.writeHead(302, { Location: `${addressOf(api)}/there` }).end(),
  "/picture": (_, answer) =>
    answer.writeHead(200, { "Content-Type": "text/plain" }).end(`${addressOf(api)}/new.jpeg`),
  "/clip": (request, answer) => {
    answer.writeHead(200, { "Content-Type": "video/mp4", "Content-Length": 11 }).write("half a");
    setTimeout(() => (request.headers.range ? answer.end(" clip") : answer.destroy()), 20);
  },
  "/asked": async (request, answer) => {
    const body = await text(request);
    answer.writeHead(200, { "Content-Type": "application/json" });
    answer.end(JSON.stringify({ ...request.headers, body }));
  },
};

interface Asked {
  method?: string;
  headers?: Record<string, string>;
  body?: string;
}
type Ask = (path: string, asked?: Asked) => Promise<Response>;

let api: Server;
let plain: Server;
let secure: Server;

const overHttp1: Ask = (path, asked) => fetch(addressOf(plain) + path, { redirect: "manual", ...asked });

const overHttp2: Ask = async (path, { method = "GET", headers, body } = {}) => {
  const client = connect(`https://localhost:${portOf(secure)}`, { rejectUnauthorized: false });
  try {
    const request = client.request({ ":path": path, ":method": method, ...headers }, { endStream: !body });
    if (body) request.end(body);
    const answered = await new Promise<Record<string, string>>((resolve, reject) => {
      request.on("response", resolve as () => void).on("error", reject);
      client.on("error", reject);
    });
    const answerHeaders = Object.entries(answered).filter(([name]) => !name.startsWith(":"));
    return new Response((await text(request)) || null, {
      status: Number(answered[":status"]),
      headers: answerHeaders,
    });
  } finally {
    client.close();
  }
};

function makeCertificate(): Tls {
  const folder = mkdtempSync(`${tmpdir()}/tavlo-`);
  const [key, cert] = [`${folder}/key.pem`, `${folder}/cert.pem`];
  const kind = ["-x509", "-newkey", "ec", "-pkeyopt", "ec_paramgen_curve:prime256v1", "-nodes"];
  execFileSync("openssl", ["req", ...kind, "-subj", "/CN=localhost", "-keyout", key, "-out", cert], {
    stdio: "ignore",
  });
  const tls = { key: readFileSync(key), cert: readFileSync(cert) };
  rmSync(folder, { recursive: true });
  return tls;
}

beforeAll(async () => {
  api = createServer((request, answer) => answers[request.url!]!(request, answer)).listen(0);
  const { fetch } = createApp(realServer(addressOf(api)));
  [plain, secure] = await Promise.all([listen(fetch, 0, null), listen(fetch, 0, makeCertificate())]);
});

afterAll(() => {
  for (const server of [api, plain, secure]) server.close();
});

describe.each([
  ["HTTP/1.1", overHttp1, () => plain],
  ["HTTP/2", overHttp2, () => secure],
])("over %s", (_, ask, server) => {
  test("a page of the API's host neither runs in the app nor steers the browser", async () => {
    const answer = await ask("/page");
    expect(await answer.text()).toBe("<script>steal()</script>");
    const headers = Object.fromEntries(answer.headers);
    expect(headers).toMatchObject({
      "cache-control": "private",
      "content-security-policy": "sandbox allow-same-origin",
      "content-type": "text/html",
      "x-app-set-cookie": "usrtr=1; Path=/",
      "x-content-type-options": "nosniff",
      "x-phi": "hash",
    });
    for (const name of ["set-cookie", "upgrade", "clear-site-data", "refresh", "strict-transport-security"])
      expect(headers).not.toHaveProperty(name);
  });

  test("the API learns who asks, and how much comes", async () => {
    const headers = { "x-forwarded-for": "203.0.113.7", "x-real-ip": "203.0.113.7", "x-puit": "signature" };
    const asked = await ask("/asked", { method: "POST", headers, body: "سلام" });
    const received = await asked.json();
    expect(received).toMatchObject({ "x-puit": "signature", "content-length": "8", body: "سلام" });
    expect(received["x-forwarded-for"]).toMatch(/^203\.0\.113\.7, (127\.0\.0\.1|::1)$/);
    expect(received).not.toHaveProperty("x-real-ip");
    expect(received).not.toHaveProperty("transfer-encoding");
  });

  test("an answer without content arrives, and every link leads to this server", async () => {
    expect((await ask("/nothing")).status).toBe(204);
    const own = `${server() === secure ? "https" : "http"}://localhost:${portOf(server())}`;
    expect((await ask("/moved")).headers.get("location")).toBe(`${own}/there`);
    expect(await (await ask("/picture")).text()).toBe(`${own}/new.jpeg`);
  });

  test("a clip comes with its length, and one that breaks off isn't taken for whole", async () => {
    const whole = await ask("/clip", { headers: { range: "bytes=0-" } });
    expect([whole.headers.get("content-length"), await whole.text()]).toEqual(["11", "half a clip"]);
    vi.spyOn(console, "error").mockReturnValueOnce();
    await expect(ask("/clip").then((answer) => answer.text())).rejects.toThrow();
  });

  test("an upload may take hours, its headers may not", () => {
    expect(server().requestTimeout).toBeGreaterThan(3 * 3_600_000);
    expect(server().headersTimeout).toBeLessThanOrEqual(60_000);
  });
});
