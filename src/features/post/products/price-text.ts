import { localNumber } from "~/core/translations";
import { text } from "../first-texts";

/** A price in rials, as the reader writes it. */
export const priceText = (price: number): string => text("{price} rials", { price: localNumber(price) });
