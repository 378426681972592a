import { expect, test, vi } from "vitest";

test("in front of a real API it doesn't start without that network's chat nonce", async () => {
  vi.stubEnv("API_BASE", "https://api.example.org");
  vi.stubEnv("CHAT_NONCE", undefined);
  const said = vi.spyOn(console, "error").mockReturnValue();
  vi.spyOn(process, "exit").mockImplementation((code) => {
    throw new Error(`Ended with ${code}.`);
  });
  await expect(import("./main")).rejects.toThrow("Ended with 1.");
  expect(said).toHaveBeenCalledWith(expect.stringContaining("CHAT_NONCE"));
});
