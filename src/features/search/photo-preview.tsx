import IconSend2 from "@tabler/icons-react/icons/IconSend2";
import { useFileUrl } from "~/ui/files/use-file-url";
import { open } from "~/ui/navigation/navigation";
import { Screen } from "~/ui/navigation/screen";
import styles from "./search.module.css";
import { text } from "./texts";

/** Shows the photo that posts are to be found by. True when the user sends it. */
export const confirmPhoto = (photo: File): Promise<true | undefined> =>
  open<true>("screen", ({ close }) => <PhotoPreview photo={photo} onSend={() => close(true)} />, {
    overTabs: true,
  }).closed;

function PhotoPreview({ photo, onSend }: { photo: File; onSend: () => void }) {
  const url = useFileUrl(photo);
  return (
    <Screen title={text("Your photo")}>
      <div className={styles.preview}>
        {url && <img src={url} alt={text("Your photo")} />}
        <button type="button" aria-label={text("Search")} onClick={onSend}>
          <IconSend2 size={26} />
        </button>
      </div>
    </Screen>
  );
}
