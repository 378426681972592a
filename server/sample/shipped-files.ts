import { readdirSync } from "node:fs";

const folders = ["media", "extras"].map((name) => `server/sample/${name}`);

/** The files that came with the sample network, by the path that their addresses name. */
export const shippedFiles = new Map(
  folders.flatMap((folder) =>
    readdirSync(folder, { recursive: true, encoding: "utf8" }).map(
      (path) => [path, `${folder}/${path}`] as const,
    ),
  ),
);
