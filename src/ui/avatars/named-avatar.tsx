import { useId } from "react";
import { cutAtCharacter, firstCharacter } from "~/core/characters";
import styles from "./avatars.module.css";
import { PageAvatar } from "./page-avatar";

const longestName = 13;
const radius = 27;

/** Shortens a name that wouldn't fit above the picture; what follows an "@" isn't shown there. */
function nameAbove(name: string): string {
  const shown = name.split("@")[0]!;
  return shown.length > longestName ? `${cutAtCharacter(shown, 10)}...` : shown;
}

/** The owner of a post: the avatar with the name along a circle above it. */
export function NamedAvatar({ name, url }: { name: string; url: string }) {
  const circle = useId();
  return (
    <span className={styles.owner}>
      <svg className={styles.nameAbove} width={90} height={90} viewBox="-45 -45 90 90" aria-hidden="true">
        <path id={circle} d={`M0 ${radius}a${radius} ${radius} 0 1 1 0.01 0`} fill="none" />
        <text>
          <textPath href={`#${circle}`} startOffset="50%">
            {nameAbove(name)}
          </textPath>
        </text>
      </svg>
      <PageAvatar name={firstCharacter(name)} picture={url} index={1} />
    </span>
  );
}
