/*
 * Starts two phones as different users, each in its own browser context, and measures the first
 * one's chat screens: opening the list and its longest chat, flinging through both, and a message
 * that arrives from the second phone. Each step begins on the screen where the previous one ended,
 * so their order matters. The figures are in milliseconds of a cheap phone, so measureMachine must
 * have run before; without its factor they would be NaN.
 */
import { fingersOn } from "../../tests/fingers.mjs";
import { button, sara, startAs } from "../../tests/steps.mjs";
import { mainThread, workUntil } from "./main-thread.mjs";

const wait = (milliseconds) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/** Resolves when what is scrolled from now on has come to rest. */
const nextRest = (page) =>
  page.evaluate(
    () => new Promise((rest) => addEventListener("scrollend", () => rest(), { capture: true, once: true })),
  );

/** A thousand chats, one of 10,000 messages. */
export async function benchChat(context, address) {
  const phoneOf = async (mobile) => {
    // The browser resolves names under localhost to this machine, so this reaches the same server
    // under another host name.
    const baseURL = address.replace("localhost", "crowd.localhost");
    const viewport = { width: 390, height: 844 };
    const phone = await context.browser().newContext({ baseURL, viewport, hasTouch: true });
    const page = await phone.newPage();
    await startAs(page, mobile);
    return page;
  };
  const page = await phoneOf(sara);
  const peer = await phoneOf("9130000001");
  await peer.goto("/u/sara");
  await button(peer, "Message").click();
  const chatTab = page.locator("[data-tab=chat]");
  const longestChat = page.locator("[data-chat=crowd_1] button").first();
  // Once the phone has been there, it keeps what is newest.
  await chatTab.click();
  await longestChat.click();
  await wait(2000);
  await page.goto("/");
  await wait(3000);
  console.log(`tap to the chat list          ${await workUntil("[data-chat]", chatTab)} ms`);
  await wait(1000);
  const { drag } = await fingersOn(page);
  const fling = async (list, from, to) => {
    const { late, longest } = await mainThread(page, async () => {
      for (let fling = 0; fling < 10; fling++) {
        // Starts to listen before the finger moves. Afterwards, the list might already have come
        // to rest, and the wait would never end.
        const rest = nextRest(page);
        await drag([200, from], [200, to], { steps: 8 });
        await rest;
      }
    });
    console.log(`${list.padEnd(29)} ${late} tasks over 16 ms in 10 flings, the longest ${longest} ms`);
  };
  await fling("through the chat list", 700, 200);
  // Leads up to the top, which takes a second.
  await chatTab.click();
  await wait(2000);
  console.log(`tap to the newest message     ${await workUntil("[data-message]", longestChat)} ms`);
  await wait(2000);
  await fling("through older messages", 200, 700);

  // The list may still glide where older messages have joined.
  await wait(2000);
  // Goes back to the end of the chat, since the flings have led away from it. The text is typed
  // before the measurement, so that only sending it falls within.
  await button(page, "Newest messages").click();
  await peer.getByRole("textbox", { name: "Message…" }).fill("Here it comes");
  await wait(2000);
  // Only tasks of the first phone's main thread count, so the peer's own work for sending stays
  // out.
  const { longest } = await mainThread(page, async () => {
    await button(peer, "Send").click();
    await page.locator("[data-message]").getByText("Here it comes").waitFor();
    await wait(1000);
  });
  console.log(`longest task as one arrives   ${longest} ms`);
  await page.context().close();
  await peer.context().close();
}
