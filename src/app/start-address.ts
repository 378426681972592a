import type { HomeStart } from "~/features/home/start-home";

interface StartAddress extends HomeStart {
  /** Whether another tab has taken over from this one. */
  isElsewhere: boolean;
}

/** Reads what the address asks for, once, and leaves a plain one. */
export function takeStartAddress(): StartAddress {
  const { pathname, search, hash } = location;
  const query = new URLSearchParams(search);
  // A hashtag's "#" may come unencoded, and the browser then takes it for the end of the path.
  const linkPath = pathname.length > 2 && pathname !== "/index.html" ? pathname + hash : "";
  if (pathname !== "/" || search) history.replaceState(history.state, "", "/");
  return {
    linkPath,
    notification: query.get("notification"),
    hasShared: query.has("shared"),
    isElsewhere: query.has("elsewhere"),
  };
}
