import { Loading } from "~/core/loading";
import { loadProduct } from "~/data/posts/product";
import { ProductInfo } from "~/ui/product/product-info";
import { Loaded, Screen } from "~/ui/screen";
import type { Screens } from "~/ui/screens";
import { useOwn } from "~/ui/use-notifier";

/** The product behind a tag on a picture. */
export function ProductScreen({ productId, name }: Screens["product"]) {
  const product = useOwn(() => new Loading(() => loadProduct(productId)));
  return (
    <Screen title={name}>
      <Loaded loading={product}>{(product) => <ProductInfo product={product} />}</Loaded>
    </Screen>
  );
}
