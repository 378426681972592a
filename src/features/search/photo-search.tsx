import IconCamera from "@tabler/icons-react/icons/IconCamera";
import IconPhoto from "@tabler/icons-react/icons/IconPhoto";
import IconPhotoSearch from "@tabler/icons-react/icons/IconPhotoSearch";
import { showError } from "~/core/show-error";
import { search } from "~/data/search/search";
import type { SourceMedia } from "~/media/source-media";
import { pickFiles } from "~/platform/pick-files";
import { withLoading } from "~/ui/dialogs/with-loading";
import { checkPhoto } from "~/ui/files/check-photo";
import { FilePicture } from "~/ui/files/file-picture";
import { readPicture } from "~/ui/files/read-media";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { Finding } from "~/ui/lists/finding";
import { Notice } from "~/ui/loading/notice";
import { PostListView } from "~/ui/posts/post-list-view";
import { takePhoto } from "../camera/take-photo";
import styles from "./search.module.css";
import { smallPhoto } from "./small-photo";
import { text } from "./texts";
import { trackFound } from "./track-found";

/** Finds posts with pictures like one that the user takes or chooses. */
export function PhotoSearch() {
  const finding = useOwn(() => new Finding(search.photo, "Image search"));
  const { sought, list } = useNotifier(finding.state);

  const find = async (photo: SourceMedia) => {
    try {
      void finding.find(await withLoading(smallPhoto(photo)));
    } catch (error) {
      showError(error, text("This file can’t be read."));
    }
  };
  const take = async () => {
    const file = await takePhoto();
    const photo = file && (await readPicture(file));
    if (photo) await find(photo);
  };
  const choose = async () => {
    const [file] = await pickFiles("image/*");
    const photo = file && (await readPicture(file));
    const answers = { accept: text("Search"), decline: text("Cancel") };
    if (photo && (await checkPhoto(photo.shown, answers))) await find(photo);
  };
  return (
    <div className={styles.found}>
      <div className={styles.choices}>
        {sought && <FilePicture file={sought} alt={text("Your photo")} />}
        <button type="button" onClick={() => void take()}>
          <IconCamera size={24} />
          {text("Take a photo")}
        </button>
        <button type="button" onClick={() => void choose()}>
          <IconPhoto size={24} />
          {text("Choose a photo")}
        </button>
      </div>
      {list ? (
        <PostListView
          key={finding.state.deliveries}
          list={list}
          seenIn={{ list: "SEARCH_Image" }}
          empty={text("Nothing was found.")}
          onSeen={(object) => trackFound("POST_PREVIEW", object, "")}
        />
      ) : (
        <Notice Icon={IconPhotoSearch} message={text("Find posts that look like a photo of yours.")} />
      )}
    </div>
  );
}
