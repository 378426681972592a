import { useCallback, useEffect, useState } from "react";
import { text } from "~/core/translations";
import { postRepository } from "~/data/api/post-repository";
import type { ProductContentResponse } from "~/data/models/product";
import { Spinner } from "~/ui/loading/spinner";
import { back } from "~/ui/navigation";
import { ProductInfoWidget } from "~/ui/product/product-info-widget";
import { RetryNotice } from "~/ui/small/notice";
import { TavloAppBar } from "~/ui/small/tavlo-app-bar";
import { TavloSafeArea } from "~/ui/small/tavlo-safe-area";

/** The product behind a tag on a picture. */
export function ProductInfoScreen({ productId, name }: { productId: string; name: string }) {
  /** Null: it couldn't be had. */
  const [product, setProduct] = useState<ProductContentResponse | null | "loading">("loading");
  const load = useCallback(async () => {
    setProduct("loading");
    const reply = await postRepository.getProductById(productId);
    setProduct(reply?.productResourcesList?.[0] ?? null);
  }, [productId]);
  useEffect(() => void load(), [load]);

  if (product && product !== "loading") {
    return (
      <TavloSafeArea>
        <ProductInfoWidget product={product} />
      </TavloSafeArea>
    );
  }
  return (
    <TavloSafeArea>
      <TavloAppBar title={name} onBack={back} />
      {product ? (
        <Spinner />
      ) : (
        <RetryNotice
          message={text("Product information not received, please try again.")}
          onRetry={() => void load()}
        />
      )}
    </TavloSafeArea>
  );
}
