import { createHash } from "node:crypto";
import { readFileSync } from "node:fs";
import { basename } from "node:path";
import type { Reader } from "../access";
import { ensure } from "../ensure";
import { shippedFiles } from "../shipped-files";

const digests = new Map<string, string>();

const md5Of = (file: string): string =>
  ensure(digests, file, () =>
    createHash("md5")
      .update(readFileSync(shippedFiles.get(file)!))
      .digest("hex"),
  );

/** The app keeps files of the creation tools under the last part of their address, so that is their name. */
export const toolAddress = (reader: Reader, file: string): string => `${reader.media}/tools/${file}`;

/** By its digest the app knows whether it has a file whole. */
export const toolFile = (reader: Reader, file: string) => ({
  name: basename(file),
  md5: md5Of(file),
  link: { rel: "self", href: toolAddress(reader, file) },
});

/** What the digest of a damaged file is said to be. */
export const wrongDigest = "0".repeat(32);
