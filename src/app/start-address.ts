import type { HomeStart } from "~/features/home/start-home";

/** Reads what the address asks for, once, and leaves a plain one. */
export function takeStartAddress(): HomeStart {
  const { pathname, search, hash } = location;
  const query = new URLSearchParams(search);
  const notification = query.get("notification");
  // A hashtag's "#" may come unencoded, and the browser then takes it for the end of the path.
  const linkPath = pathname.length > 2 && pathname !== "/index.html" ? pathname + hash : "";
  if (linkPath || search) history.replaceState(history.state, "", "/");
  return {
    linkPath,
    openedFromNotification: notification !== null && notification !== "GLOBAL_MESSAGE",
    hasShared: query.has("shared"),
  };
}
