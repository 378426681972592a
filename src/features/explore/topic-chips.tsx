import { useEffect, useRef } from "react";
import { isPersian } from "~/core/translations";
import type { Topic } from "~/data/posts/post";
import { allTopicsName } from "~/data/posts/seen-in";
import { nameOf } from "~/data/translated-name";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { Skeleton } from "~/ui/loading/skeleton";
import { type Explore, isNamed } from "./explore";
import styles from "./explore.module.css";
import { text } from "./texts";

const labelOf = (topic: Topic) => (isPersian() && topic.topicName) || nameOf(topic.topicI18n);
const placeholders = [64, 84, 56, 92, 70];

/** The topics to choose from, side by side. */
export function TopicChips({ explore }: { explore: Explore }) {
  const { topics, topic, list } = useNotifier(explore.state);
  const { isLoaded, failure } = useNotifier(list.state);
  const row = useRef<HTMLElement>(null);

  // A link may have chosen one that stands further on. Another culture begins with all of them.
  useEffect(() => {
    const chips = row.current!;
    if (topic === allTopicsName) chips.scrollLeft = 0;
    else if (topics.length > 0)
      chips.querySelector("[aria-pressed=true]")?.scrollIntoView({ inline: "nearest", block: "nearest" });
  }, [topics, topic]);

  return (
    <section ref={row} className={styles.chips} aria-label={text("Topics")}>
      <Chip
        label={text("All")}
        isChosen={topic === allTopicsName}
        onClick={() => explore.chooseTopic(null)}
      />
      {topics.map((offered) => (
        <Chip
          key={offered.topicName}
          label={labelOf(offered)}
          isChosen={isNamed(offered, topic)}
          onClick={() => explore.chooseTopic(offered)}
        />
      ))}
      {topics.length === 0 &&
        !isLoaded &&
        !failure &&
        placeholders.map((width) => <Skeleton key={width} width={width} height={32} radius={10} />)}
    </section>
  );
}

function Chip({ label, isChosen, onClick }: { label: string; isChosen: boolean; onClick: () => void }) {
  return (
    <button type="button" aria-pressed={isChosen} onClick={onClick}>
      <span>{label}</span>
    </button>
  );
}
