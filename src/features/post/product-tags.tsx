import IconChevronRight from "@tabler/icons-react/icons/IconChevronRight";
import type { ShopTagContent } from "~/data/posts/post";
import { go } from "~/ui/navigation/screens";
import { text } from "./first-texts";
import styles from "./product-tags.module.css";
import { priceText } from "./products/price-text";

/** The products on a picture, each where its seller has put it. */
export const ProductTags = ({ tags }: { tags: readonly ShopTagContent[] }) =>
  tags.map(({ shopTagId, productId, name, price, position }) => (
    <button
      key={shopTagId}
      type="button"
      className={styles.tag}
      style={{
        left: `clamp(0px, ${position?.x ?? 0}px, 100% - 130px)`,
        top: `clamp(0px, ${position?.y ?? 0}px, 100% - 60px)`,
      }}
      onClick={() => productId && void go("product", { productId, name: name ?? text("Products") })}
    >
      <span>
        <b dir="auto">{name}</b>
        <span>{priceText(price ?? 0)}</span>
      </span>
      <IconChevronRight size={20} />
    </button>
  ));
