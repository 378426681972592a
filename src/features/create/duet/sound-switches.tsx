import IconVolume from "@tabler/icons-react/icons/IconVolume";
import IconVolumeOff from "@tabler/icons-react/icons/IconVolumeOff";
import type { Part } from "~/media/composition";
import type { DraftItem, Stage } from "~/media/draft-item";
import { GlassButton } from "~/ui/buttons/glass-button";
import { placeStyle } from "~/ui/media/layer-view";
import { text } from "../texts";
import styles from "./duet.module.css";

interface SoundSwitchesProps {
  item: DraftItem;
  onChanged: (item: DraftItem) => void;
}

/** On each of the two videos of a duet, whether it is heard. */
export function SoundSwitches({ item, onChanged }: SoundSwitchesProps) {
  const { box, under, sounds, volume } = item.stage!;
  const [sound] = sounds;
  const set = (part: Partial<Stage>) => onChanged({ ...item, stage: { ...item.stage!, ...part } });
  return (
    <>
      {sound && (
        <SoundSwitch
          name={text("Sound of the other video")}
          place={under[0]!.box!}
          volume={sound.volume}
          onChange={(volume) => set({ sounds: [{ ...sound, volume }] })}
        />
      )}
      {item.source.hasSound && (
        <SoundSwitch
          name={text("Your sound")}
          place={box}
          volume={volume}
          onChange={(volume) => set({ volume })}
        />
      )}
    </>
  );
}

interface SoundSwitchProps {
  name: string;
  place: Part;
  volume?: number;
  onChange: (volume: number) => void;
}

function SoundSwitch({ name, place, volume = 1, onChange }: SoundSwitchProps) {
  const Icon = volume > 0 ? IconVolume : IconVolumeOff;
  return (
    <div className={styles.place} style={placeStyle(place)}>
      <GlassButton name={name} aria-pressed={volume > 0} onClick={() => onChange(volume > 0 ? 0 : 1)}>
        <Icon size={20} />
      </GlassButton>
    </div>
  );
}
