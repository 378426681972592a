import { CornerButton } from "../buttons/action-buttons";
import { open } from "../navigation/navigation";
import { SafeArea } from "../navigation/safe-area";
import styles from "./check-photo.module.css";
import { FilePicture } from "./file-picture";

/** Lets the user look at a photo before it is used. False where they turn away from it. */
export async function checkPhoto(
  photo: Blob,
  { accept, decline }: { accept: string; decline: string },
): Promise<boolean> {
  const asked = open<boolean>(
    "screen",
    ({ close }) => (
      <div className={styles.screen} data-theme="dark">
        <SafeArea>
          <div className={styles.photo}>
            <FilePicture file={photo} />
          </div>
          <div className={styles.answers}>
            <CornerButton onClick={() => close(false)}>{decline}</CornerButton>
            <CornerButton filled onClick={() => close(true)}>
              {accept}
            </CornerButton>
          </div>
        </SafeArea>
      </div>
    ),
    { overTabs: true },
  );
  return (await asked.closed) ?? false;
}
