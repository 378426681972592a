import type { ReactNode } from "react";
import { CornerButton } from "../buttons/action-buttons";
import { open } from "../navigation/navigation";
import { SafeArea } from "../navigation/safe-area";
import styles from "./check-photo.module.css";
import { FilePicture } from "./file-picture";

interface Question {
  accept: string;
  decline: string;
  /** Stands over it, such as whom it goes to. */
  heading?: ReactNode;
}

/** Lets the user look at something before it is used. False where they turn away from it. */
export async function checkFirst(view: ReactNode, { accept, decline, heading }: Question): Promise<boolean> {
  const asked = open<boolean>(
    "screen",
    ({ close }) => (
      <div className={styles.screen} data-theme="dark">
        <SafeArea>
          {heading && <div className={styles.heading}>{heading}</div>}
          <div className={styles.view}>{view}</div>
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

export const checkPhoto = (photo: Blob, question: Question): Promise<boolean> =>
  checkFirst(<FilePicture file={photo} />, question);
