import IconMap2 from "@tabler/icons-react/icons/IconMap2";
import IconSearch from "@tabler/icons-react/icons/IconSearch";
import IconTrophy from "@tabler/icons-react/icons/IconTrophy";
import { useRef } from "react";
import { currentScreen, sendAnalyticsEvent } from "~/data/reports/analytics";
import { nameOf } from "~/data/translated-name";
import { SwitchButton } from "~/ui/controls/switch-button";
import { useHint } from "~/ui/hints/use-hint";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { Glow } from "~/ui/motion/glow";
import { go } from "~/ui/navigation/screens";
import { ensureSignedIn } from "~/ui/navigation/sign-in-gate";
import type { Explore } from "./explore";
import styles from "./explore.module.css";
import { text } from "./texts";
import { TopicChips } from "./topic-chips";

export function ExploreHeader({ explore }: { explore: Explore }) {
  const { isForYou, culture, interval } = useNotifier(explore.state);

  const showTrending = () => {
    sendAnalyticsEvent("trending_tab_screen", "trending");
    if (isForYou) explore.choose({ isForYou: false });
  };
  const showForYou = async () => {
    sendAnalyticsEvent("foryou_tab_screen", "foryou");
    if (!isForYou && (await ensureSignedIn())) explore.choose({ isForYou: true });
  };
  const search = () => {
    sendAnalyticsEvent(currentScreen, "search_button_press");
    void go("search", {});
  };

  return (
    <>
      <div className={styles.bar}>
        <button type="button" className={styles.icon} aria-label={text("Search")} onClick={search}>
          <IconSearch size={21} />
        </button>
        <div className={styles.sides}>
          <div data-chosen={!isForYou || undefined}>
            <button type="button" aria-pressed={!isForYou} onClick={showTrending}>
              {culture ? nameOf(culture.itemI18n) : text("Trending")}
            </button>
            {!isForYou && (
              <SwitchButton
                label={text("Posts of the last")}
                left={text("Day")}
                right={text("Week")}
                startsRight={interval === "last_week"}
                width={0}
                onChange={(isWeek) => explore.chooseInterval(isWeek ? "last_week" : "last_day")}
              />
            )}
          </div>
          <div data-chosen={isForYou || undefined}>
            <button type="button" aria-pressed={isForYou} onClick={() => void showForYou()}>
              {text("For you")}
            </button>
          </div>
        </div>
        {isForYou ? <LeaderboardButton /> : <CultureButton />}
      </div>
      {!isForYou && <TopicChips explore={explore} />}
    </>
  );
}

const LeaderboardButton = () => (
  <button
    type="button"
    className={`${styles.icon} ${styles.gold}`}
    aria-label={text("Leaderboard")}
    onClick={() => void go("leaderboard", {})}
  >
    <Glow radius={18} color="var(--gold)">
      <IconTrophy size={21} />
    </Glow>
  </button>
);

function CultureButton() {
  const button = useRef<HTMLButtonElement>(null);
  useHint("cultural", () => [
    {
      target: button.current,
      title: text("Cultures of Iran"),
      text: text("Tap here to choose one and see its posts"),
      image: "/assets/culture-tile.svg",
    },
  ]);
  return (
    <button
      ref={button}
      type="button"
      className={styles.icon}
      aria-label={text("Cultures of Iran")}
      onClick={() => void go("cultures", {})}
    >
      <Glow radius={18} color="var(--primary)">
        <IconMap2 size={21} />
      </Glow>
    </button>
  );
}
