export interface Link {
  kind: string;
  target: string;
}

/** Reads "/p/123" as a post 123. A path without both parts, or one that can't be decoded, names nothing. */
export function readLink(path: string): Link | null {
  try {
    const [, kind, target] = decodeURI(path).split("/");
    return kind && target !== undefined ? { kind, target } : null;
  } catch {
    return null;
  }
}

/** The name of a hashtag in a link, which may come with its "#" or the code for it. */
export const cleanTag = (target: string): string => target.replace("%23", "").replace("#", "");
