import { existsSync, readdirSync } from "node:fs";

/** The drawn media, or until they are there a few plain files in their place. */
export const mediaFolder = existsSync("server/sample/media/index.json")
  ? "server/sample/media"
  : "server/sample/stand-in";

/** The files that came with the sample network, by the path that their addresses name. */
export const shippedFiles = new Map(
  [mediaFolder, "server/sample/extras"].flatMap((folder) =>
    readdirSync(folder, { recursive: true, encoding: "utf8" }).map(
      (path) => [path, `${folder}/${path}`] as const,
    ),
  ),
);
