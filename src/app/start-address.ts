export interface StartAddress {
  /** The path of the link that opened the app; empty without one. */
  linkPath: string;
  /** Whether a notification did, other than a message to all. */
  openedFromNotification: boolean;
}

/** Reads what the address asks for, once, and leaves a plain one. */
export function takeStartAddress(): StartAddress {
  const { pathname, search, hash } = location;
  const notification = new URLSearchParams(search).get("notification");
  // A hashtag's "#" may come unencoded, and the browser then takes it for the end of the path.
  const linkPath = pathname.length > 1 && pathname !== "/index.html" ? pathname + hash : "";
  if (linkPath || search) history.replaceState(history.state, "", "/");
  return { linkPath, openedFromNotification: notification !== null && notification !== "GLOBAL_MESSAGE" };
}
