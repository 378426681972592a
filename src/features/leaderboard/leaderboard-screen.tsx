import { useState } from "react";
import { PagedList } from "~/core/paged-list";
import { shortCount } from "~/core/short-count";
import { localDigits } from "~/core/translations";
import type { Page } from "~/data/people/page";
import { score } from "~/data/score/score-requests";
import { SwitchButton } from "~/ui/controls/switch-button";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { RowList } from "~/ui/lists/list-view";
import { PageRow } from "~/ui/lists/page-row";
import { Screen } from "~/ui/navigation/screen";
import { FollowButton } from "~/ui/people/follow-button";
import { openPage } from "~/ui/people/open-page";
import styles from "./leaderboard.module.css";
import { Podium, PodiumPlaceholder } from "./podium";
import { text } from "./texts";

type Span = "week" | "all";

/** Who has earned most, this week or of all time. */
export function LeaderboardScreen() {
  const [span, choose] = useState<Span>("week");
  return (
    <Screen title={text("Leaderboard")}>
      <div className={styles.spans}>
        <SwitchButton
          label={text("Scores of")}
          left={text("This week")}
          right={text("All time")}
          width="70%"
          onChange={(isRight) => choose(isRight ? "all" : "week")}
        />
      </div>
      <Leaders key={span} span={span} />
    </Screen>
  );
}

function Leaders({ span }: { span: Span }) {
  const list = useOwn(() => new PagedList<Page>(score.leaders(span === "all")));
  const { items } = useNotifier(list.state);
  const pointsOf = ({ score, scoreTotal }: Page) =>
    shortCount(Math.round((span === "all" ? scoreTotal : score) ?? 0));
  const [best, others] = [items.slice(0, 3), items.slice(3)];
  return (
    <RowList
      list={list}
      shown={others}
      header={best.length > 0 && <Podium pages={best} pointsOf={pointsOf} onOpen={openPage} />}
      placeholder={<PodiumPlaceholder />}
      empty={best.length > 0 ? "" : undefined}
      row={(page, index) => (
        <div className={styles.row}>
          <b>{localDigits(index + 4)}</b>
          <PageRow
            page={{ ...page, title: text("{points} points", { points: pointsOf(page) }) }}
            index={index}
            onOpen={() => void openPage(page)}
          >
            <FollowButton page={page} />
          </PageRow>
        </div>
      )}
    />
  );
}
