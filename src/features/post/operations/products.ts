import IconShoppingBag from "@tabler/icons-react/icons/IconShoppingBag";
import { text } from "../first-texts";
import type { PostOperation } from "../post-on-show";

/** Shows and hides the product tags on pictures. */
export const products: PostOperation = {
  name: () => text("Products"),
  icon: IconShoppingBag,
  appliesTo({ post: { staticMetadata } }) {
    const first = staticMetadata?.contents[0]?.contentType;
    return first !== "VIDEO" && first !== "GIF" && Boolean(staticMetadata?.shopTags?.content.length);
  },
  isOn: ({ showsProducts }) => showsProducts,
  run: ({ toggleProducts }) => toggleProducts(),
};
