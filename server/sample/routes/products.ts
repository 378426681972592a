import { Hono } from "hono";
import { type Reader, refuse, type Sample } from "../access";
import { page } from "../paging";
import { findPerson } from "../rules";
import { wrapped } from "../views/links";
import { pictureView } from "../views/media";
import type { Product } from "../world";

const productView = (reader: Reader, product: Product) => ({
  productId: product.id,
  sellerId: product.seller,
  name: product.name,
  description: product.description,
  category: { name: product.category, parentName: product.parentCategory },
  price: product.rials,
  count: product.count,
  attributes: product.attributes,
  activeSale: product.count > 0,
  contents: wrapped(
    product.pictures.map((picture) => ({
      contentType: "PICTURE",
      size: picture.files.original.size,
      links: pictureView(reader, product.id, picture).links,
    })),
  ),
  links: [],
});

export const products = new Hono<Sample>()
  .get("/products/get-by-seller/:name", (context) => {
    const { reader } = context.var;
    const { name } = findPerson(reader, context.req.param("name"));
    const all = [...reader.world.products.values()].filter(({ seller }) => seller === name);
    const { items, links } = page(context, all, ({ id }) => id);
    const content = items.map((product) => productView(reader, product));
    return context.json({ productResourcesList: wrapped(content), links });
  })
  .get("/products/:id", (context) => {
    const { reader } = context.var;
    const product =
      reader.world.products.get(context.req.param("id")) ?? refuse(404, "There is no such product.");
    return context.json({ productResourcesList: wrapped([productView(reader, product)]), links: [] });
  });
