import IconBadgeHd from "@tabler/icons-react/icons/IconBadgeHd";
import { useState } from "react";
import { box } from "~/data/session/session";
import { mediaQualityChanged, mediaQualitySetting } from "~/data/settings/media-quality";
import { CornerButton } from "../buttons/action-buttons";
import { Radios } from "../controls/radios";
import { PopIn } from "../motion/pop-in";
import { type Opened, open } from "../navigation/navigation";
import { text } from "../texts";
import styles from "./dialogs.module.css";

export const mediaQualities = () =>
  [
    [1, text("Low quality")],
    [2, text("Standard")],
    [3, text("High quality")],
  ] as const;

/** Lets the user choose how good pictures and videos are to be. */
export const chooseMediaQuality = (): Opened<void> =>
  open("dialog", ({ close }) => <MediaQualityDialog close={close} />, {
    label: text("Photo and video quality"),
  });

function MediaQualityDialog({ close }: { close: () => void }) {
  const [initial] = useState(() => box().get(mediaQualitySetting));
  const [selected, select] = useState(initial);
  const choose = (quality: number) => {
    box().put(mediaQualitySetting, quality);
    select(quality);
  };
  const finish = () => {
    close();
    // What was loaded in a better quality may stay.
    if (selected > initial) mediaQualityChanged.notify();
  };
  return (
    <div className={`${styles.card} ${styles.question}`}>
      <PopIn>
        <IconBadgeHd size={62} color="var(--primary)" />
      </PopIn>
      <h2>{text("Photo and video quality")}</h2>
      <Radios
        label={text("Photo and video quality")}
        choices={mediaQualities()}
        selected={selected}
        onSelect={choose}
      />
      <CornerButton filled onClick={finish}>
        {text("OK")}
      </CornerButton>
    </div>
  );
}
