import { defineConfig } from "@playwright/test";
import { shellWith } from "./tests/chromium.mjs";

const port = Number(process.env.PORT ?? 8190);
// The sample network takes the port after the app's.
const galleryPort = port + 2;
process.env.GALLERY = `http://localhost:${galleryPort}/src/dev/gallery.html`;

export default defineConfig({
  testDir: "tests",
  testMatch: "**/*.journey.ts",
  fullyParallel: true,
  workers: 5,
  // Only what never comes takes longer, even on a busy machine.
  timeout: 300_000,
  expect: { timeout: 20_000 },
  reporter: [["list"], ["json", { outputFile: "test-results/journeys.json" }]],
  use: {
    baseURL: `http://localhost:${port}`,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: "en-US",
    launchOptions: shellWith(),
  },
  webServer: [
    {
      command: "node dist/server/main.js",
      env: { PORT: String(port), SAMPLE_CODE: "12345", WEBSITE_URL: "https://tavlo.example" },
      port,
      reuseExistingServer: false,
    },
    {
      command: `node scripts/serve-gallery.mjs ${galleryPort} ${port}`,
      port: galleryPort,
      // It is built first, which takes as long as the machine needs.
      timeout: 600_000,
      reuseExistingServer: false,
    },
  ],
});
