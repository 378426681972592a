import { expect, test } from "vitest";
import { convertUriToFile } from "./uri-to-file";

test("a shared file keeps its content and gets a name that tells its kind", async () => {
  const file = await convertUriToFile("data:image/png,content");
  expect(file.name).toMatch(/\.png$/);
  expect(file.type).toBe("image/png");
  expect(await file.text()).toBe("content");
});
