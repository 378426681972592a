import IconDownload from "@tabler/icons-react/icons/IconDownload";
import type { ReactNode } from "react";
import { IconButton } from "~/ui/buttons/icon-button";
import { saveToGallery } from "~/ui/files/keep-in-gallery";
import { ZoomableImage } from "~/ui/image/zoomable-image";
import { SingleVideo } from "~/ui/media/single-video";
import { openScreen } from "~/ui/navigation/navigation";
import { Screen } from "~/ui/navigation/screen";
import { text } from "../texts";

const zoomLimits = { min: 0.9, max: 3, pinchMin: 0.7, pinchMax: 3.5 };

const openMedia = (view: ReactNode, title: string, save: () => Promise<boolean>) =>
  openScreen(
    <Screen
      title={title}
      actions={
        <IconButton name={text("Save to gallery")} onClick={() => void save()}>
          <IconDownload size={24} />
        </IconButton>
      }
    >
      {view}
    </Screen>,
    { overTabs: true },
  );

/** Shows a photo of a message over the whole screen, where it can be kept. */
export const openPhoto = (address: string, type: string) =>
  openMedia(<ZoomableImage url={address} limits={zoomLimits} />, text("Photo"), () =>
    saveToGallery(address, type === "image/png" ? "png" : "jpeg"),
  );

/** The same for a video. */
export const openVideo = (address: string) =>
  openMedia(<SingleVideo url={address} />, text("Video"), () => saveToGallery(address, "mp4"));
