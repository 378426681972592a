import { useState } from "react";
import { Loading } from "~/core/loading";
import { type Soundtrack, soundtracks } from "~/data/creation/soundtracks";
import type { AddedSound } from "~/media/draft-item";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { FailureNotice } from "~/ui/loading/notice";
import { PlaceholderRows } from "~/ui/loading/skeleton";
import { SheetHandle } from "~/ui/sheets/sheet";
import { TypeAheadField } from "~/ui/text/type-ahead-field";
import { SoundChoice } from "./sound-choice";
import styles from "./sound-picker.module.css";
import { text } from "./texts";

/** Fewer letters find anything. */
const fewestLetters = 3;

async function suggest(typed: string): Promise<readonly string[]> {
  if (typed.trim().length < fewestLetters) return [];
  const found = await soundtracks.suggest(typed.trim());
  return found.ok ? found.value : [];
}

/** The sounds that are heard most, and those that the user looks for. */
export function SoundPicker({ onChosen }: { onChosen: (sound: AddedSound) => void }) {
  const [typed, setTyped] = useState("");
  const [wanted, setWanted] = useState("");
  const find = (name: string) => {
    setTyped(name);
    setWanted(name.trim());
  };
  return (
    <>
      <SheetHandle />
      <div className={styles.search}>
        <TypeAheadField
          value={typed}
          placeholder={text("Find a song")}
          suggest={suggest}
          input={{ enterKeyHint: "search" }}
          onChange={(next) => (next.trim() ? setTyped(next) : find(""))}
          onSelected={find}
          onSubmit={() => find(typed)}
        />
      </div>
      <Sounds key={wanted} wanted={wanted} onChosen={onChosen} />
    </>
  );
}

const keyOf = ({ name, artist, soundUrl }: Soundtrack) => [name, artist, soundUrl].join("\n");

function Sounds({ wanted, onChosen }: { wanted: string; onChosen: (sound: AddedSound) => void }) {
  const sounds = useOwn(
    () => new Loading(() => (wanted ? soundtracks.named(wanted) : soundtracks.hottest())),
  );
  const { value, failure } = useNotifier(sounds.state);
  const [open, setOpen] = useState<string | null>(null);
  if (failure) return <FailureNotice failure={failure} onRetry={() => void sounds.refresh()} />;
  if (!value) return <PlaceholderRows count={8} />;
  if (value.length === 0) return <p className={styles.none}>{text("No songs found.")}</p>;
  return (
    <ul className={styles.sounds}>
      {value.map((sound) => (
        <li key={keyOf(sound)}>
          <SoundChoice
            sound={sound}
            isOpen={open === keyOf(sound)}
            onToggle={() => setOpen(open === keyOf(sound) ? null : keyOf(sound))}
            onChosen={onChosen}
          />
        </li>
      ))}
    </ul>
  );
}
