import IconChevronRight from "@tabler/icons-react/icons/IconChevronRight";
import { isPersian, text } from "~/core/translations";
import type { ShopTagContent } from "~/data/models/post";
import { openWhenLoaded } from "~/ui/dialogs/with-loading";
import styles from "./product-tags.module.css";

const priceOf = (price: number | null): string =>
  isPersian() ? `${(price ?? 0).toLocaleString("fa-IR")} ریال` : `${(price ?? 0).toLocaleString("en-US")} R`;

const openProduct = (productId: string, name: string) =>
  openWhenLoaded(
    async () => {
      const { ProductInfoScreen } = await import("./products/product-info-screen");
      return <ProductInfoScreen productId={productId} name={name} />;
    },
    { overTabs: true },
  );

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
      onClick={() => productId && void openProduct(productId, name ?? text("Products"))}
    >
      <span>
        <b dir="auto">{name}</b>
        <span>{priceOf(price)}</span>
      </span>
      <IconChevronRight size={20} />
    </button>
  ));
