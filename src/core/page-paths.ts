/** The kinds of links into the app, as the first part of their paths: "/p/123" is a post. */
const linkKinds = ["p", "u", "a", "tag", "m", "topic", "invite", "inviteCode"] as const;
export type LinkKind = (typeof linkKinds)[number];

export const isLinkKind = (name: string | undefined): name is LinkKind =>
  linkKinds.some((kind) => kind === name);

/** Whether the path of a link leads to a screen that guests see, too. */
export const opensScreen = (path: string): boolean => /^\/(p|u|tag|m)\/./.test(path);

/** Whether an address of the app's own server shows the app; what else lies there is the network's. */
export const isPagePath = (path: string): boolean =>
  path === "/" || path === "/index.html" || isLinkKind(path.split("/")[1]);
