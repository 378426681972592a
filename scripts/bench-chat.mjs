import { fingersOn } from "../tests/fingers.mjs";
import { button, sara, startAs } from "../tests/steps.mjs";
import { mainThreadTasks } from "./main-thread.mjs";

const wait = (milliseconds) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/** From a tap on a button until something shows, in milliseconds. */
const timeFrom = (page, name, shown) =>
  page.evaluate(
    ([name, shown]) =>
      new Promise((resolve) => {
        const button = [...document.querySelectorAll("button")].find(
          ({ textContent }) => textContent === name,
        );
        const start = performance.now();
        const look = () => {
          if (document.querySelector(shown)) resolve(performance.now() - start);
          else requestAnimationFrame(look);
        };
        button.click();
        look();
      }),
    [name, shown],
  );

/** A conversation of 10,000 messages among 1,000, the processor slowed fourfold. */
export async function benchChat(context, address) {
  const phoneOf = async (mobile) => {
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
  await page.goto("/u/crowd_1");
  await button(page, "Message").waitFor();
  const open = () => timeFrom(page, "Message", "[data-message]");
  // The first time its code loads, and the newest messages come from the server.
  await open();
  await wait(2000);
  await page.goBack();
  await wait(1000);
  const session = await page.context().newCDPSession(page);
  await session.send("Emulation.setCPUThrottlingRate", { rate: 4 });
  console.log(`tap to the newest message     ${(await open()).toFixed(0)} ms`);
  await wait(2000);

  const { drag } = await fingersOn(page);
  const flings = await mainThreadTasks(page, async () => {
    for (let fling = 0; fling < 10; fling++) {
      await drag([200, 200], [200, 700], { steps: 8 });
      await wait(1000);
    }
  });
  const late = flings.filter((length) => length > 16).length;
  console.log(`tasks over 16 ms in 10 flings ${late}, the longest ${flings[0].toFixed(0)} ms`);

  await button(page, "Newest messages").click();
  await peer.getByRole("textbox", { name: "Message…" }).fill("Here it comes");
  await wait(2000);
  const [longest] = await mainThreadTasks(page, async () => {
    await button(peer, "Send").click();
    await page.getByText("Here it comes").waitFor();
    await wait(1000);
  });
  console.log(`longest task as one arrives   ${longest.toFixed(0)} ms`);
  await page.context().close();
  await peer.context().close();
}
