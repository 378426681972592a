import { useState } from "react";
import { isPersian, localNumber } from "~/core/translations";
import type { ProductContentResponse } from "~/data/posts/product";
import { ImageView } from "~/ui/image/image-view";
import { Pager } from "~/ui/pager/pager";
import { text } from "../texts";
import { priceText } from "./price-text";
import styles from "./product-info.module.css";

/** A product that a post offers: its pictures, and what the seller says about it. */
export function ProductInfo({ product }: { product: ProductContentResponse }) {
  const { name, activeSale, description, price, category, count, attributes, contents } = product;
  const [shown, show] = useState(0);
  return (
    <article>
      <div className={styles.pictures}>
        <Pager
          label={text("Photos")}
          pageCount={contents.length}
          renderPage={(index) => <ImageView url={contents[index]!.links.original ?? ""} fit="contain" />}
          onChange={show}
          pagesAhead={1}
        />
        {contents.length > 1 && (
          <div className={styles.dots}>
            {contents.map(({ links }, index) => (
              <i key={links.original} data-current={index === shown || undefined} />
            ))}
          </div>
        )}
      </div>
      <header className={styles.name}>
        <h1>{name}</h1>
        <span data-active={activeSale || undefined}>
          {activeSale ? text("Available") : text("Not available")}
        </span>
      </header>
      <div className={styles.details}>
        {description && <p>{description}</p>}
        {price !== null && <strong dir={isPersian() ? "rtl" : "ltr"}>{priceText(price)}</strong>}
        <dl dir={isPersian() ? "rtl" : "ltr"}>
          <Fact name={text("Category")} value={category?.name} />
          <Fact name={text("In stock")} value={count === null ? null : localNumber(count)} />
          {Object.entries(attributes ?? {}).map(([attribute, value]) => (
            <Fact key={attribute} name={attribute} value={String(value)} />
          ))}
        </dl>
      </div>
    </article>
  );
}

const Fact = ({ name, value }: { name: string; value: string | null | undefined }) =>
  value && (
    <div>
      <dt>
        <bdi>{name}</bdi>
      </dt>
      <dd>{value}</dd>
    </div>
  );
