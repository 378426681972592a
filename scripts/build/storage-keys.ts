import { createHash } from "node:crypto";
import { storageNames } from "../../src/core/storage-names.ts";

/** SHA-1 of each readable name. */
export const storageKeys = Object.fromEntries(
  Object.entries(storageNames).map(([key, name]) => [key, createHash("sha1").update(name).digest("hex")]),
) as Record<keyof typeof storageNames, string>;
