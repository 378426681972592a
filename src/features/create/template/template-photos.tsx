import IconPhotoPlus from "@tabler/icons-react/icons/IconPhotoPlus";
import { useState } from "react";
import { showToast } from "~/core/toast";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import type { SourceMedia } from "~/media/source-media";
import { pickFiles } from "~/platform/pick-files";
import { CreationFrame } from "../../editor/creation-frame";
import { takeIntoAlbum } from "../picker/album";
import { AlbumGrid } from "../picker/album-grid";
import { showRefused } from "../picker/show-refused";
import { text } from "../texts";
import styles from "./template.module.css";

interface TemplatePhotosProps {
  /** As many as the template wants. */
  count: number;
  onChosen: (photos: readonly SourceMedia[]) => void;
}

/** The photos for a template, in the order in which they are tapped. */
export function TemplatePhotos({ count, onChosen }: TemplatePhotosProps) {
  const [photos, setPhotos] = useState<readonly SourceMedia[]>([]);
  const add = (photo: SourceMedia) =>
    setPhotos((photos) => (photos.length < count && photo.kind === "picture" ? [...photos, photo] : photos));
  const toggle = (photo: SourceMedia) => {
    if (photos.includes(photo)) setPhotos(photos.filter((one) => one !== photo));
    else if (photos.length < count) add(photo);
    else showToast(text("This template takes {count} photos.", { count }));
  };
  const pick = async () =>
    showRefused(await takeIntoAlbum(await pickFiles("image/*", { several: true }), add));
  const make = () => {
    sendAnalyticsEvent("publish_screen", "create_template");
    onChosen(photos);
  };
  return (
    <CreationFrame
      title={text("Choose {count} photos", { count })}
      done={{ name: text("Next"), onClick: make, isOff: photos.length !== count }}
    >
      <div className={styles.photos}>
        <AlbumGrid
          doors={[{ name: text("Add from device"), Icon: IconPhotoPlus, onClick: () => void pick() }]}
          kind="picture"
          chosen={photos}
          onTap={toggle}
        />
      </div>
    </CreationFrame>
  );
}
