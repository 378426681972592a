import IconBadgeHd from "@tabler/icons-react/icons/IconBadgeHd";
import { useState } from "react";
import { mediaQualityChanged } from "~/core/app-notifiers";
import { text } from "~/core/translations";
import { box } from "~/data/session";
import { mediaQualitySetting } from "~/data/store/settings-store";
import { CornerButton } from "../buttons/action-buttons";
import { type Opened, open } from "../navigation";
import { PopIn } from "../small/pop-in";
import { Radios } from "../small/radios";
import styles from "./dialogs.module.css";

const qualities = [
  [1, "Low Quality"],
  [2, "Standard"],
  [3, "High Quality"],
] as const;

/** Lets the user choose how good pictures and videos are to be. */
export const selectVideoQuality = (): Opened<void> =>
  open("dialog", ({ close }) => <SelectVideoQualityWidget close={close} />, {
    label: text("Select Media Quality"),
  });

function SelectVideoQualityWidget({ close }: { close: () => void }) {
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
      <h2>{text("Select Media Quality")}</h2>
      <Radios
        label={text("Select Media Quality")}
        choices={qualities}
        selected={selected}
        onSelect={choose}
      />
      <CornerButton filled onClick={finish}>
        {text("Ok")}
      </CornerButton>
    </div>
  );
}
