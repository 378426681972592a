import IconPhotoSearch from "@tabler/icons-react/icons/IconPhotoSearch";
import { whenLoaded } from "~/ui/dialogs/with-loading";
import { openSheet } from "~/ui/sheets/sheet";
import { text } from "../first-texts";
import type { PostOnShow, PostOperation } from "../post-on-show";

const addressOf = ({ post, albumPage }: PostOnShow): string | null => {
  const content = post.staticMetadata?.contents[albumPage];
  return (content?.contentType === "PICTURE" && content.links.similarImages) || null;
};

/** Finds posts whose pictures look like the one on show. */
export const similarImages: PostOperation = {
  name: () => text("Similar posts"),
  icon: IconPhotoSearch,
  appliesTo: (shown) => addressOf(shown) !== null,
  async run(shown) {
    const loaded = await whenLoaded(import("../similar-images/similar-images"));
    if (!loaded) return;
    const { SimilarImages } = loaded;
    openSheet(({ close }) => <SimilarImages url={addressOf(shown)!} close={close} />, {
      label: text("Similar posts"),
    });
  },
};
