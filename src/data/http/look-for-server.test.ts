import { beforeEach, expect, test, vi } from "vitest";
import { api } from "~/core/server-address";
import { onReconnected } from "~/platform/device";
import { connectToSampleNetwork, loseRequest } from "../../../tests/network";
import { startSession } from "../session/session";
import { request } from "./request";

beforeEach(async () => {
  await startSession();
  vi.useFakeTimers();
});

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

test("what a server doesn't answer is asked more and more seldom, whatever else it answers", async () => {
  connectToSampleNetwork(({ url }) => (url.endsWith("/x") ? loseRequest() : new Response()));
  const ask = vi.fn(async () => {
    await request({ url: api`y` });
    await request({ url: api`x` });
  });
  const stop = onReconnected(ask);
  await ask();
  await pass(600);
  expect(ask).toHaveBeenCalledTimes(7);
  stop();
});

test("each tunnel's end is noticed soon, however often the server was asked in it", async () => {
  let isInTunnel = true;
  connectToSampleNetwork(() => (isInTunnel ? loseRequest() : new Response()));
  const goOn = vi.fn();
  const stop = onReconnected(goOn);
  for (const tunnel of [1, 2]) {
    isInTunnel = true;
    for (let times = 0; times < 10; times++) {
      await request({ url: api`z` });
      await pass(30);
    }
    isInTunnel = false;
    await pass(5);
    expect(goOn).toHaveBeenCalledTimes(tunnel);
  }
  stop();
});
