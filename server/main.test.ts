import { expect, test, vi } from "vitest";

test.each([
  [
    "in front of a real API without that network's chat nonce",
    { API_BASE: "https://api.example.org" },
    "CHAT_NONCE",
  ],
  ["with a certificate that has no key", { TLS_CERT: "cert.pem" }, "TLS_KEY"],
])("it doesn't start %s", async (_, settings, missing) => {
  for (const name of ["API_BASE", "CHAT_NONCE", "TLS_CERT", "TLS_KEY"]) vi.stubEnv(name, undefined);
  for (const [name, value] of Object.entries(settings)) vi.stubEnv(name, value);
  vi.resetModules();
  const said = vi.spyOn(console, "error").mockReturnValue();
  vi.spyOn(process, "exit").mockImplementation((code) => {
    throw new Error(`Ended with ${code}.`);
  });
  await expect(import("./main")).rejects.toThrow("Ended with 1.");
  expect(said).toHaveBeenCalledWith(expect.stringContaining(missing));
});
