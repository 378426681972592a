/** The kinds of links into the app, as the first part of their paths: "/p/123" is a post. */
const linkKinds = ["p", "u", "a", "tag", "m", "topic", "invite", "inviteCode"] as const;
export type LinkKind = (typeof linkKinds)[number];

const isLinkKind = (name: string | undefined): name is LinkKind => linkKinds.some((kind) => kind === name);

interface Link {
  kind: LinkKind;
  target: string;
}

/** Reads "/p/123" as a post 123. Null for a path without both parts, one that can't be decoded, and any other. */
export function readLink(path: string): Link | null {
  try {
    const [, kind, target] = path.split("/").map(decodeURIComponent);
    return isLinkKind(kind) && target !== undefined ? { kind, target } : null;
  } catch {
    return null;
  }
}

/** Whether the path of a link leads to a screen that guests see, too. */
export const opensScreen = (path: string): boolean => /^\/(p|u|tag|m)\/./.test(path);

/** Whether an address of the app's own server shows the app; what else lies there is the network's. */
export const isPagePath = (path: string): boolean =>
  path === "/" || path === "/index.html" || isLinkKind(path.split("/")[1]);
