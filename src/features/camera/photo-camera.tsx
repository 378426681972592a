import { checkPhoto } from "~/ui/files/check-photo";
import { CameraScreen } from "./camera-screen";
import { text } from "./texts";

/** The camera for a single photo, which the user looks at before it is used. */
export const photoCamera = (close: (photo?: File) => void) => (
  <CameraScreen
    takes="photos"
    tools={["timer", "flash"]}
    onTaken={async ({ file }) => {
      if (await checkPhoto(file, { accept: text("Use photo"), decline: text("Retake") })) close(file);
    }}
    onClose={() => close()}
  />
);
