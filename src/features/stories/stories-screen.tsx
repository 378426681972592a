import { useContext, useState } from "react";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { LayerContext, useIsInView } from "~/ui/navigation/navigation";
import { SafeArea } from "~/ui/navigation/safe-area";
import type { Screens } from "~/ui/navigation/screens";
import { Pager } from "~/ui/pager/pager";
import { PagerController } from "~/ui/pager/pager-controller";
import { PersonStories } from "./person-stories";
import styles from "./stories.module.css";
import { text } from "./texts";

/** The stories of several pages side by side. They follow one another by themselves, by taps and by swipes. */
export function StoriesScreen({ groups, index }: Screens["stories"]) {
  const [controller] = useState(() => new PagerController(index));
  const [current, setCurrent] = useState(index);
  const isMoving = useNotifier(controller.scrolling);
  const isInView = useIsInView();
  /** The first one comes before all others. */
  const [hasBegun, setBegun] = useState(false);
  const { close } = useContext(LayerContext)!;

  const lead = (place: number) => {
    if (groups[place]) void controller.animateToPage(place, 200);
    else close();
  };
  return (
    <div className={styles.screen} data-theme="dark">
      <SafeArea>
        <Pager
          label={text("Stories")}
          controller={controller}
          pageCount={groups.length}
          onChange={setCurrent}
          pagesAhead={1}
          answersKeys={false}
          renderPage={(place) =>
            (hasBegun || place === current) && (
              <PersonStories
                told={groups[place]!}
                following={groups[place + 1]?.[0]}
                isWatched={isInView && place === current && !isMoving}
                isLeft={place !== current && !isMoving}
                onSeen={() => setBegun(true)}
                onLeave={(step) => lead(place + step)}
                onClose={close}
              />
            )
          }
        />
      </SafeArea>
    </div>
  );
}
