import IconArrowDown from "@tabler/icons-react/icons/IconArrowDown";
import IconArrowUp from "@tabler/icons-react/icons/IconArrowUp";
import IconChartPieFilled from "@tabler/icons-react/icons/IconChartPie4Filled";
import IconChevronRight from "@tabler/icons-react/icons/IconChevronRight";
import IconTrophyFilled from "@tabler/icons-react/icons/IconTrophyFilled";
import { useEffect, useState } from "react";
import { restful } from "~/core/limiter";
import { Loading } from "~/core/loading";
import { relativeTime } from "~/core/relative-time";
import { localNumber } from "~/core/translations";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { rewardName, type ScoreResponse, withWheel } from "~/data/score/score";
import { score } from "~/data/score/score-requests";
import { useOwn } from "~/ui/hooks/use-notifier";
import { Skeleton } from "~/ui/loading/skeleton";
import { Loaded, Screen } from "~/ui/navigation/screen";
import styles from "./score.module.css";
import { text } from "./texts";
import { openWheel } from "./wheel-dialog";

function ownScore(): Loading<ScoreResponse> {
  const loading: Loading<ScoreResponse> = new Loading(restful(() => score.load(loading.state.value.value)));
  return loading;
}

const doesWheelRest = () => score.wheelRestsUntil() > Date.now();

/** What the user has earned and by what, and the wheel that gives some more. */
export function ScoreScreen() {
  const loading = useOwn(ownScore);
  useEffect(() => sendAnalyticsEvent("ScoreScreen", "initial"), []);
  const turnWheel = async () => {
    const { value: shown } = loading.state.value;
    const rested = doesWheelRest();
    const points = await openWheel();
    // It may have been turned on another phone.
    if (points === 0 && doesWheelRest() === rested) return;
    // They are counted at once, unless the score has come anew and knows of them.
    const { state } = loading;
    if (shown && state.value.value === shown) state.set({ ...state.value, value: withWheel(shown, points) });
    void loading.refresh();
  };
  return (
    <Screen title={text("Score")}>
      <Loaded loading={loading} placeholder={<Placeholder onTurn={() => void turnWheel()} />}>
        {(own) => <Score own={own} onTurn={() => void turnWheel()} />}
      </Loaded>
    </Screen>
  );
}

function Score({ own, onTurn }: { own: ScoreResponse; onTurn: () => void }) {
  return (
    <div className={styles.page}>
      <div className={styles.sums}>
        <Sum name={text("This week")} points={own.score} />
        <Sum name={text("Total score")} points={own.scoreTotal} />
      </div>
      <WheelButton onTurn={onTurn} />
      <Breakdown own={own} />
    </div>
  );
}

const whole = (points: number | null) => localNumber(Math.round(points ?? 0));

const Sum = ({ name, points }: { name: string; points: number | null }) => (
  <section>
    <h2>{name}</h2>
    <p>
      {whole(points)}
      <IconTrophyFilled size={20} />
    </p>
  </section>
);

function WheelButton({ onTurn }: { onTurn: () => void }) {
  const rests = doesWheelRest();
  return (
    <button type="button" className={styles.wheel} data-due={!rests || undefined} onClick={onTurn}>
      <IconChartPieFilled size={36} />
      <span>
        <b>{text("Daily wheel")}</b>
        <small>
          {rests
            ? text("You can turn the wheel again {when}.", { when: relativeTime(score.wheelRestsUntil()) })
            : text("Turn the wheel once a day to win points.")}
        </small>
      </span>
      <IconChevronRight size={22} />
    </button>
  );
}

type Span = "weekly" | "total";

/** What each kind of act has brought. A tap on a column's head sorts by it, another one the other way round. */
function Breakdown({ own }: { own: ScoreResponse }) {
  const [{ by, isRising }, sort] = useState<{ by: Span; isRising: boolean }>({
    by: "weekly",
    isRising: false,
  });
  const rows = (own.details?.content ?? []).toSorted(
    (one, other) => ((one[by] ?? 0) - (other[by] ?? 0)) * (isRising ? 1 : -1),
  );
  const head = (span: Span, name: string) => (
    <th aria-sort={by !== span ? "none" : isRising ? "ascending" : "descending"}>
      <button type="button" onClick={() => sort({ by: span, isRising: by === span && !isRising })}>
        {name}
        {by === span && (isRising ? <IconArrowUp size={16} /> : <IconArrowDown size={16} />)}
      </button>
    </th>
  );
  return (
    <table className={styles.breakdown}>
      <thead>
        <tr>
          <th>{text("Action")}</th>
          {head("weekly", text("This week"))}
          {head("total", text("Total"))}
        </tr>
      </thead>
      <tbody>
        {rows.map(({ type, weekly, total }) => (
          <tr key={type}>
            <th>{rewardName(own, type)}</th>
            <td>{whole(weekly)}</td>
            <td>{whole(total)}</td>
          </tr>
        ))}
      </tbody>
    </table>
  );
}

/** The wheel can be turned while the score is on its way. */
const Placeholder = ({ onTurn }: { onTurn: () => void }) => (
  <div className={styles.page}>
    <div className={styles.sums}>
      <Skeleton height={92} radius={14} />
      <Skeleton height={92} radius={14} />
    </div>
    <WheelButton onTurn={onTurn} />
    {Array.from({ length: 6 }, (_, row) => (
      <Skeleton key={row} height={36} radius={8} />
    ))}
  </div>
);
