import IconPhotoSearch from "@tabler/icons-react/icons/IconPhotoSearch";
import { text } from "~/core/translations";
import { whenLoaded } from "~/ui/dialogs/with-loading";
import { openSheet } from "~/ui/sheets/sheet";
import type { PostOnShow, SideOperation } from "../post-on-show";

const addressOf = ({ post, albumPage }: PostOnShow): string | null => {
  const content = post.staticMetadata?.contents[albumPage];
  return (content?.contentType === "PICTURE" && content.links.similarImages) || null;
};

/** Finds posts whose pictures look like the one on show. */
export const similarImages: SideOperation = {
  name: "Similar posts",
  Icon: () => <IconPhotoSearch size={30} stroke={2.25} />,
  appliesTo: (shown) => addressOf(shown) !== null,
  async run(shown) {
    const loaded = await whenLoaded(import("../similar-images/similar-image"));
    if (!loaded) return;
    const { SimilarImage } = loaded;
    openSheet(({ close }) => <SimilarImage url={addressOf(shown)!} close={close} />, {
      label: text("Similar posts"),
    });
  },
};
