import IconChevronRight from "@tabler/icons-react/icons/IconChevronRight";
import { isPersian, text } from "~/core/translations";
import type { ShopTagContent } from "~/data/models/post";
import { ComingSoon } from "~/ui/coming-soon";
import { openScreen } from "~/ui/navigation";
import styles from "./product-tags.module.css";

const priceOf = (price: number | null): string =>
  isPersian() ? `${(price ?? 0).toLocaleString("fa-IR")} ریال` : `${(price ?? 0).toLocaleString("en-US")} R`;

/** The products on a picture, each where its seller has put it. */
export const ProductTags = ({ tags }: { tags: readonly ShopTagContent[] }) =>
  tags.map(({ shopTagId, name, price, position }) => (
    <button
      key={shopTagId}
      type="button"
      className={styles.tag}
      style={{
        left: `clamp(0px, ${position?.x ?? 0}px, 100% - 130px)`,
        top: `clamp(0px, ${position?.y ?? 0}px, 100% - 60px)`,
      }}
      onClick={() => void openScreen(<ComingSoon title={name ?? text("Products")} />, { overTabs: true })}
    >
      <span>
        <b>{name}</b>
        <span>{priceOf(price)}</span>
      </span>
      <IconChevronRight size={20} />
    </button>
  ));
