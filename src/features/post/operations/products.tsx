import IconShoppingBag from "@tabler/icons-react/icons/IconShoppingBag";
import type { SideOperation } from "../post-on-show";

/** Shows and hides the product tags on pictures. */
export const products: SideOperation = {
  name: "Products",
  Icon: () => <IconShoppingBag size={28} stroke={2.25} />,
  appliesTo({ post: { staticMetadata } }) {
    const first = staticMetadata?.contents[0]?.contentType;
    return first !== "VIDEO" && first !== "GIF" && Boolean(staticMetadata?.shopTags?.content.length);
  },
  isOn: ({ showsProducts }) => showsProducts,
  run: ({ toggleProducts }) => toggleProducts(),
};
