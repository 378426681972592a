import { ProductContentResponse, ProductPicturesResponse } from "~/data/models/product";
import { PillButton } from "~/ui/buttons/action-buttons";
import { openScreen } from "~/ui/navigation";
import { PrivacyPolicy } from "~/ui/privacy-policy/privacy-policy";
import { ProductInfoWidget } from "~/ui/product/product-info-widget";
import { TavloSafeArea } from "~/ui/small/tavlo-safe-area";
import { Example } from "../example";
import { picture } from "../samples";

const product = (pictures: number) =>
  ProductContentResponse.create({
    name: "Walnut chair",
    activeSale: pictures > 1,
    description: "Hand-made from old walnut wood. صندلی چوب گردو، ساخت دست",
    price: 4500000,
    count: 3,
    attributes: { Colour: "Brown", جنس: "چوب گردو" },
    contents: Array.from({ length: pictures }, (_, index) =>
      ProductPicturesResponse.create({ links: { original: picture(index + 2) } }),
    ),
  });

const openProduct = (pictures: number) =>
  openScreen(
    <TavloSafeArea>
      <ProductInfoWidget product={product(pictures)} />
    </TavloSafeArea>,
  );

export default function Screens() {
  return (
    <Example title="Tap to open">
      <PillButton onClick={() => openScreen(<PrivacyPolicy />)}>Privacy policy</PillButton>
      <PillButton onClick={() => openProduct(3)}>Product</PillButton>
      <PillButton onClick={() => openProduct(1)}>One picture</PillButton>
    </Example>
  );
}
