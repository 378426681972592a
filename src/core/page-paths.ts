const linkKinds = ["p", "u", "a", "tag", "m", "topic", "invite", "inviteCode"];

/** Whether an address of the app's own server shows the app; what else lies there is the network's. */
export const isPagePath = (path: string): boolean =>
  path === "/" || path === "/index.html" || linkKinds.includes(path.split("/")[1]!);
