import { expect, expectToast, test } from "./journey";
import { bytesAt, examine } from "./made-media";
import { button, inUse, omid, putAway, sara, secondPhone, startAs, takeOut } from "./steps.mjs";

test("what is said into one phone is heard on the other, as long as nobody takes it back", async ({
  page,
  browser,
}, { outputDir }) => {
  await startAs(page, sara);
  const other = await secondPhone(browser, omid);
  for (const [phone, peer] of [[page, "omid"] as const, [other, "sara"] as const]) {
    await phone.goto(`/u/${peer}`);
    await button(phone, "Message").click();
    await expect(phone.getByRole("textbox", { name: "Message…" })).toBeVisible();
  }
  const timer = page.getByRole("timer");
  const microphone = button(page, "Record a voice message");
  const speak = async () => {
    await microphone.click();
    await expect(timer).not.toHaveText("0:00");
  };

  await button(page, "Emojis").click();
  await speak();
  await button(page, "Cancel").click();
  await expect(button(page, "Emojis")).toBeVisible();
  // The page itself sends it at once: a busy machine takes more than a second from one tap to the next.
  await page.evaluate(() => {
    const watching = new MutationObserver(() => {
      const send = document.querySelector<HTMLElement>("[aria-label=Send]");
      if (send) watching.disconnect();
      send?.click();
    });
    watching.observe(document.body, { subtree: true, attributes: true });
  });
  await microphone.press("Enter");
  await expectToast(page, "A voice message must be at least a second long.");
  await speak();
  await page.goBack();
  await expect(button(page, "Record a voice message")).toBeHidden();
  await button(page, "Message").click();
  await expect(button(page, "Record a voice message")).toBeVisible();

  // Who taps twice on "Send" wants to say nothing more.
  await inUse(page.getByRole("textbox", { name: "Message…" })).fill("Listen");
  await button(page, "Send").dblclick();
  await expect(microphone).toBeVisible();
  await page.waitForTimeout(1000);
  await expect(timer).toBeHidden();

  // What is said while the microphone is held counts, too.
  await microphone.hover();
  const begun = Date.now();
  await page.mouse.down();
  await expect(timer).not.toHaveText(/0:0[0-2]/);
  await page.mouse.up();
  const held = (await timer.textContent())!;
  await expect(timer).not.toHaveText(held);
  await button(page, "Send").click();
  const longest = (Date.now() - begun) / 1000 + 1;
  const play = button(other, "Play");
  await expect(play).toHaveCount(1);
  const request = other.waitForRequest((request) => request.resourceType() === "media");
  await play.click();
  const address = (await request).url();
  await expect(button(other, "Pause")).toBeVisible();
  await putAway(other);
  await expect(play).toBeVisible();
  await takeOut(other);
  await other.waitForTimeout(300);
  await play.click();
  await expect(button(other, "Pause")).toBeVisible();
  const { audio, seconds } = examine(await bytesAt(other, address), outputDir);
  expect(audio?.codec_name).toBe("aac");
  expect(seconds).toBeGreaterThan(3);
  expect(seconds).toBeLessThan(longest);
  // It ends where it began, ready to be heard again.
  await expect(play).toBeVisible();
  await expect(other.getByRole("slider", { name: "Position" })).toHaveValue("0");
});
