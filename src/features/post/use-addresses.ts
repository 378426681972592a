import { useEffect, useState } from "react";
import { mediaQualityChanged } from "~/core/app-notifiers";
import type { Content } from "~/data/models/post";
import { addressesOf } from "./media-addresses";

/** The addresses for one page of an album. Only the user's wish for another quality changes them, not the connection. */
export function useAddresses(content: Content): ReturnType<typeof addressesOf> {
  const [addresses, setAddresses] = useState(() => addressesOf(content));
  useEffect(() => mediaQualityChanged.listen(() => setAddresses(addressesOf(content))), [content]);
  return addresses;
}
