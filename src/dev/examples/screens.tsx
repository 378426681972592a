/*
 * Opens whole screens from a list of buttons: a policy, two products, and a screen that loads
 * something and ends in one of three ways. The elements in `screens` are made once, when the
 * module loads, and a button hands its element to `openScreen`. The product screens get made-up
 * data, while `LoadingScreen` creates its `Loading` only when it is rendered.
 */
import IconDots from "@tabler/icons-react/icons/IconDots";
import { Loading } from "~/core/loading";
import { noAnswer, type Outcome, refused, succeeded } from "~/core/outcome";
import { ProductContentResponse, ProductPicturesResponse } from "~/data/posts/product";
import { ProductInfo } from "~/features/post/products/product-info";
import { PrivacyPolicy } from "~/features/settings/privacy-policy/privacy-policy";
import { PillButton } from "~/ui/buttons/action-buttons";
import { IconButton } from "~/ui/buttons/icon-button";
import { useOwn } from "~/ui/hooks/use-notifier";
import { openScreen } from "~/ui/navigation/navigation";
import { SafeArea } from "~/ui/navigation/safe-area";
import { Loaded, Screen } from "~/ui/navigation/screen";
import { Example } from "../example";
import { picture } from "../samples";

/**
 * The number of pictures also decides on the sale: 3 gives pictures 2, 3 and 4 with `activeSale`
 * true, and 1 gives picture 2 alone with `activeSale` false.
 */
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

const productScreen = (pictures: number) => (
  <SafeArea>
    <ProductInfo product={product(pictures)} />
  </SafeArea>
);

/** Loads something, with this result. */
function LoadingScreen({ outcome }: { outcome: Outcome<string> }) {
  // `setTimeout` hands its third argument on to `resolve`, so the promise gives `outcome` after
  // 800 ms. A refusal or a missing answer is a resolved value too, never a rejection. The promise
  // is made inside the function, so a further load waits anew instead of reusing the first one.
  const loading = useOwn(
    () => new Loading(() => new Promise<Outcome<string>>((resolve) => setTimeout(resolve, 800, outcome))),
  );
  return (
    <Screen
      title="A title that is too long for the bar of a phone"
      actions={
        <IconButton name="More" onClick={() => {}}>
          <IconDots size={25} />
        </IconButton>
      }
    >
      <Loaded loading={loading}>{(words) => <p>{words}</p>}</Loaded>
    </Screen>
  );
}

/**
 * A name here is both the label of its button and its React key, so names have to differ.
 */
const screens = {
  "Terms and privacy": <PrivacyPolicy />,
  Product: productScreen(3),
  "One picture": productScreen(1),
  "Loads something": <LoadingScreen outcome={succeeded("Here it is. Pull it down to load it anew.")} />,
  Offline: <LoadingScreen outcome={noAnswer} />,
  "Not there": <LoadingScreen outcome={refused(404)} />,
};

export default function Screens() {
  return (
    <Example title="Tap to open">
      {Object.entries(screens).map(([name, screen]) => (
        <PillButton key={name} onClick={() => openScreen(screen)}>
          {name}
        </PillButton>
      ))}
    </Example>
  );
}
