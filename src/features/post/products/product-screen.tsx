import { Loading } from "~/core/loading";
import { loadProduct } from "~/data/posts/product";
import { useOwn } from "~/ui/hooks/use-notifier";
import { Loaded, Screen } from "~/ui/navigation/screen";
import type { Screens } from "~/ui/navigation/screens";
import { ProductInfo } from "./product-info";

/** The product behind a tag on a picture. */
export function ProductScreen({ productId, name }: Screens["product"]) {
  const product = useOwn(() => new Loading(() => loadProduct(productId)));
  return (
    <Screen title={name}>
      <Loaded loading={product}>{(product) => <ProductInfo product={product} />}</Loaded>
    </Screen>
  );
}
