/*
 * Turns a picked file into a cropped one for the profile picture. cropPicture reads the file and
 * opens a screen over the tabs, whose close function becomes onDone, so the file handed to it is
 * what the caller's promise brings. On the screen, CropView reports each new crop into state, and
 * the tick renders that part and asks the user to accept the result.
 */
import IconCheck from "@tabler/icons-react/icons/IconCheck";
import { useState } from "react";
import { compose } from "~/media/compose";
import { middleSquare } from "~/media/parts";
import { sentSize } from "~/media/sizes";
import type { SourceMedia } from "~/media/source-media";
import { IconButton } from "~/ui/buttons/icon-button";
import { CropView } from "~/ui/crop/crop-view";
import { whenLoaded } from "~/ui/dialogs/with-loading";
import { checkPhoto } from "~/ui/files/check-photo";
import { readPicture } from "~/ui/files/read-media";
import { useFileUrl } from "~/ui/files/use-file-url";
import { open } from "~/ui/navigation/navigation";
import { Screen } from "~/ui/navigation/screen";
import { text } from "./texts";

/** Lets the user choose the part of a picture that stays. Nothing comes back where they turn away. */
export async function cropPicture(file: File): Promise<File | undefined> {
  const picture = await readPicture(file);
  if (!picture) return;
  return open<File>("screen", ({ close }) => <CropPicture picture={picture} onDone={close} />, {
    overTabs: true,
  }).closed;
}

/** The user sees what is left of the picture before it is theirs. */
function CropPicture({ picture, onDone }: { picture: SourceMedia; onDone: (cropped: File) => void }) {
  const { file, shown, width, height } = picture;
  const [crop, setCrop] = useState(() => middleSquare(picture));
  const url = useFileUrl(shown);
  const cut = async () => {
    // The crop is in shares of the picture: width 1 and height 0.75 of 3000 by 4000 pixels give
    // sentSize 3000 by 3000.
    const size = sentSize({ width: width * crop.width, height: height * crop.height }, "picture");
    const layers = [{ file, kind: "picture" as const, crop }];
    const cropped = await whenLoaded(compose({ ...size, seconds: null, layers, sounds: [] }));
    const answers = { accept: text("Use picture"), decline: text("Back") };
    // Without a rendered file, or when the user declines it, onDone isn't called and the screen
    // stays with its crop.
    if (cropped && (await checkPhoto(cropped, answers))) onDone(cropped);
  };
  return (
    <Screen
      title={text("Profile picture")}
      actions={
        <IconButton name={text("Crop")} onClick={() => void cut()}>
          <IconCheck size={26} />
        </IconButton>
      }
    >
      {url && <CropView url={url} start={crop} onCropped={setCrop} />}
    </Screen>
  );
}
