import { useEffect, useState } from "react";
import { addressesOf } from "~/data/client/media-address";
import type { Content } from "~/data/posts/post";
import { mediaQualityChanged } from "~/data/settings/media-quality";

/** Where a video or picture lies. Only the user's wish for another quality changes that, not the connection. */
export function useAddresses(content: Content): ReturnType<typeof addressesOf> {
  const [addresses, setAddresses] = useState(() => addressesOf(content));
  useEffect(() => mediaQualityChanged.listen(() => setAddresses(addressesOf(content))), [content]);
  return addresses;
}
