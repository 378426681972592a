import { useContext, useState } from "react";
import { relationChanged } from "~/data/people/relations";
import { storyChanged } from "~/data/stories/stories";
import type { StoryMetadata } from "~/data/stories/story";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { LayerContext, useIsInView } from "~/ui/navigation/navigation";
import { SafeArea } from "~/ui/navigation/safe-area";
import type { Screens } from "~/ui/navigation/screens";
import { Pager } from "~/ui/pager/pager";
import { PagerController } from "~/ui/pager/pager-controller";
import { shownStories } from "~/ui/stories/use-shown-stories";
import { PersonStories } from "./person-stories";
import styles from "./stories.module.css";
import { text } from "./texts";

const isThere = (told: readonly StoryMetadata[]): boolean => shownStories(told).length > 0;

/** The stories of several pages side by side. They follow one another by themselves, by taps and by swipes. */
export function StoriesScreen({ groups, index }: Screens["stories"]) {
  const [controller] = useState(() => new PagerController(index));
  const [current, setCurrent] = useState({ page: index, told: groups[index]! });
  const isMoving = useNotifier(controller.scrolling);
  const isInView = useIsInView();
  /** The first one comes before all others. */
  const [hasBegun, setBegun] = useState(false);
  const { close } = useContext(LayerContext)!;

  useNotifier(storyChanged);
  useNotifier(relationChanged);
  // Where nothing is left of somebody's, the next ones take their place.
  const told = groups.slice(groups.indexOf(current.told)).find(isThere) ?? current.told;
  const left = groups.filter((one) => one === told || isThere(one));
  /** The page on show keeps its number, whoever has gone before it. */
  const firstPage = current.page - left.indexOf(told);
  const on = (page: number) => left[page - firstPage];

  const lead = (page: number) => {
    if (on(page)) void controller.animateToPage(page, 200);
    else close();
  };
  return (
    <div className={styles.screen} data-theme="dark">
      <SafeArea>
        <Pager
          label={text("Stories")}
          controller={controller}
          firstPage={firstPage}
          pageCount={left.length}
          onChange={(page) => setCurrent({ page, told: on(page)! })}
          pagesAhead={1}
          answersKeys={false}
          renderPage={(page) =>
            (hasBegun || page === current.page) && (
              <PersonStories
                key={groups.indexOf(on(page)!)}
                told={on(page)!}
                following={on(page + 1)?.[0]}
                isWatched={isInView && page === current.page && !isMoving}
                isLeft={page !== current.page && !isMoving}
                onSeen={() => setBegun(true)}
                onLeave={(step) => lead(page + step)}
                onClose={close}
              />
            )
          }
        />
      </SafeArea>
    </div>
  );
}
