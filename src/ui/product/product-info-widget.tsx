import IconArrowLeft from "@tabler/icons-react/icons/IconArrowLeft";
import IconBookmark from "@tabler/icons-react/icons/IconBookmark";
import IconShare3 from "@tabler/icons-react/icons/IconShare3";
import { useState } from "react";
import { isPersian, localDigits, text } from "~/core/translations";
import type { ProductContentResponse } from "~/data/models/product";
import { IconButton } from "../buttons/icon-button";
import { ExtendedImage } from "../image/extended-image";
import { back } from "../navigation";
import { PreloadPageView } from "../pager/preload-page-view";
import styles from "./product-info-widget.module.css";

/** A product that a post offers: its pictures, and what the seller says about it. */
export function ProductInfoWidget({ product }: { product: ProductContentResponse }) {
  const { name, activeSale, description, price, category, count, attributes, contents } = product;
  const [shown, show] = useState(0);
  return (
    <div className={styles.product}>
      <div className={styles.pictures}>
        <PreloadPageView
          label={text("Pictures")}
          pageCount={contents.length}
          pageBuilder={(index) => <ExtendedImage url={contents[index]!.links.original ?? ""} fit="contain" />}
          onPageChanged={show}
          preloadCount={1}
        />
        {contents.length > 1 && (
          <div className={styles.dots}>
            {contents.map(({ links }, index) => (
              <i key={links.original} data-current={index === shown || undefined} />
            ))}
          </div>
        )}
        <div className={styles.back}>
          <IconButton name={text("Back")} onClick={back}>
            <IconArrowLeft size={25} />
          </IconButton>
        </div>
      </div>
      <header className={styles.name}>
        <h1>{name}</h1>
        <span data-active={activeSale || undefined}>{text(activeSale ? "Active" : "Non Active")}</span>
        <IconBookmark size={24} aria-hidden />
        <IconShare3 size={24} aria-hidden />
      </header>
      <div className={styles.details}>
        {description && <p>{description}</p>}
        {price !== null && (
          <strong dir={isPersian() ? "rtl" : "ltr"}>
            {localDigits(price) + (isPersian() ? " ریال" : " R")}
          </strong>
        )}
        <dl dir={isPersian() ? "rtl" : "ltr"}>
          <Fact name={text("Category :")} value={category?.name} />
          <Fact name={text("Count : ")} value={count === null ? null : localDigits(count)} />
          {Object.entries(attributes ?? {}).map(([attribute, value]) => (
            <Fact key={attribute} name={`${attribute} :`} value={String(value)} />
          ))}
        </dl>
      </div>
    </div>
  );
}

const Fact = ({ name, value }: { name: string; value: string | null | undefined }) =>
  value && (
    <div>
      <dt>{name}</dt>
      <dd>{value}</dd>
    </div>
  );
