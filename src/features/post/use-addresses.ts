import { useEffect, useState } from "react";
import type { Content } from "~/data/posts/post";
import { mediaQualityChanged } from "~/data/settings/settings";
import { addressesOf } from "./media-addresses";

/** The addresses for one page of an album. Only the user's wish for another quality changes them, not the connection. */
export function useAddresses(content: Content): ReturnType<typeof addressesOf> {
  const [addresses, setAddresses] = useState(() => addressesOf(content));
  useEffect(() => mediaQualityChanged.listen(() => setAddresses(addressesOf(content))), [content]);
  return addresses;
}
