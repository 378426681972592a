import { useState } from "react";
import { CornerButton } from "~/ui/buttons/action-buttons";
import { useFileUrl } from "~/ui/files/use-file-url";
import { useBack } from "~/ui/navigation/navigation";
import { SafeArea } from "~/ui/navigation/safe-area";
import styles from "./camera.module.css";
import { CameraScreen } from "./camera-screen";
import { text } from "./texts";

type Close = (photo?: File) => void;

export const photoCamera = (close: Close) => <PhotoCamera close={close} />;

/** The camera for a single photo, which the user looks at before it is used. */
function PhotoCamera({ close }: { close: Close }) {
  const [photo, setPhoto] = useState<File | null>(null);
  return photo ? (
    <Review photo={photo} onRetake={() => setPhoto(null)} onUse={() => close(photo)} />
  ) : (
    <CameraScreen
      takes="photos"
      tools={["timer", "flash"]}
      onTaken={({ file }) => setPhoto(file)}
      onClose={() => close()}
    />
  );
}

function Review({ photo, onRetake, onUse }: { photo: File; onRetake: () => void; onUse: () => void }) {
  const url = useFileUrl(photo);
  useBack(() => {
    onRetake();
    return true;
  });
  return (
    <div className={styles.screen} data-theme="dark">
      <SafeArea>
        <div className={styles.review}>{url && <img src={url} alt={text("Photo")} />}</div>
        <div className={styles.choices}>
          <CornerButton onClick={onRetake}>{text("Retake")}</CornerButton>
          <CornerButton filled onClick={onUse}>
            {text("Use photo")}
          </CornerButton>
        </div>
      </SafeArea>
    </div>
  );
}
