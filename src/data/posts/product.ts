import type { Outcome } from "~/core/outcome";
import { api } from "~/core/server-address";
import { sessionRequest } from "../http/request";
import { links } from "../links";
import { type Infer, integer, list, object, real, record, text, truth } from "../record";
import { ContentType } from "./post";

const ProductCategoryResponse = record({ icon: text, name: text, parentName: text });

/** One picture of a product, under its `original` link. */
export const ProductPicturesResponse = record({
  contentType: ContentType,
  size: integer,
  thumbnail: text,
  thumbnailText: text,
  links,
});

export const ProductContentResponse = record(
  {
    productId: text,
    category: ProductCategoryResponse,
    sellerId: text,
    name: text,
    /** In rials. */
    price: real,
    /** Names and values that the seller chose, in order. */
    attributes: object,
    description: text,
    count: integer,
    contents: list(ProductPicturesResponse, { wrapped: true }),
    activeSale: truth,
  },
  undefined,
  { links },
);
export type ProductContentResponse = Infer<typeof ProductContentResponse>;

export const ProductResponse = record({
  productResourcesList: list(ProductContentResponse, { wrapped: true }),
  links,
});

/** What a product tag on a post stands for. */
export const loadProduct = (productId: string): Promise<Outcome<ProductContentResponse>> =>
  sessionRequest({
    url: api`products/${productId}`,
    read: (reply) => ProductResponse.fromJson(reply.json)?.productResourcesList[0] ?? null,
  });
