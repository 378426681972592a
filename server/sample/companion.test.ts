import { expect, test, vi } from "vitest";
import { decrypt, encrypt } from "./cipher";
import { addCompanion } from "./companion";
import { settle } from "./settle";
import { chatOf, say } from "./talk";
import answers from "./texts/answers.json";

test("several messages in a row are read, and get one answer that fits the last", () => {
  vi.useFakeTimers();
  const world = settle();
  addCompanion(world, "silkroad_sam");
  const [emma, sam] = ["emma", "silkroad_sam"].map((name) => world.people.get(name)!) as [never, never];
  const chat = chatOf(world, emma, sam);
  const before = chat.messages.length;
  for (const content of ["سلام", "کجایی؟"]) {
    const body = encrypt({ type: "text", content }, chat.id, "emma");
    say(world, { id: "phone" }, chat, emma, body);
    world.onMessage(chat, emma);
    vi.advanceTimersByTime(1000);
  }
  vi.runAllTimers();
  vi.useRealTimers();
  const said = chat.messages.slice(before);
  expect(said.map(({ sender }) => sender)).toEqual(["emma", "emma", "silkroad_sam"]);
  expect(chat.seen.get("silkroad_sam")).toBeGreaterThanOrEqual(said[1]!.at);
  expect(answers.fa.question).toContain(decrypt(said[2]!.encryptedBody, chat.id, "silkroad_sam")!.content);
});
