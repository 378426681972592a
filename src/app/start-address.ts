import type { HomeStart } from "~/features/home/start-home";

interface StartAddress extends HomeStart {
  /** Whether another tab has taken over from this one. */
  isElsewhere: boolean;
}

/** The path of a link into the app; empty for the app itself. */
export function linkPathOf({ pathname, hash }: URL | Location): string {
  // A hashtag's "#" may come unencoded, and the browser then takes it for the end of the path.
  if (pathname === "/tag/") return pathname + hash;
  return pathname.length > 2 && pathname !== "/index.html" ? pathname : "";
}

/** Reads what the address asks for, once, and leaves a plain one. */
export function takeStartAddress(): StartAddress {
  const { pathname, search } = location;
  const linkPath = linkPathOf(location);
  const query = new URLSearchParams(search);
  if (pathname !== "/" || search) history.replaceState(history.state, "", "/");
  return {
    linkPath,
    notification: query.get("notification"),
    account: query.get("account") ?? "",
    hasShared: query.has("shared"),
    wasLoggedOut: query.has("loggedOut"),
    isElsewhere: query.has("elsewhere"),
  };
}
