import { useState } from "react";
import { box } from "~/data/session/session";
import { mediaQualityChanged, mediaQualitySetting } from "~/data/settings/media-quality";
import { Radios } from "~/ui/controls/radios";
import { mediaQualities } from "~/ui/dialogs/media-quality-dialog";
import { Screen } from "~/ui/navigation/screen";
import styles from "./settings.module.css";
import { text } from "./texts";

/** How good pictures and videos are to be. What is on show follows at once. */
export function MediaQualitySetting() {
  const [selected, select] = useState(() => box().get(mediaQualitySetting));
  const choose = (quality: number) => {
    box().put(mediaQualitySetting, quality);
    select(quality);
    mediaQualityChanged.notify();
  };
  return (
    <Screen title={text("Photo and video quality")}>
      <div className={styles.choices}>
        <Radios
          label={text("Photo and video quality")}
          choices={mediaQualities()}
          selected={selected}
          onSelect={choose}
        />
      </div>
    </Screen>
  );
}
