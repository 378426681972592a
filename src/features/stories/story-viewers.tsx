import IconEye from "@tabler/icons-react/icons/IconEye";
import IconTrash from "@tabler/icons-react/icons/IconTrash";
import { useContext, useState } from "react";
import { PagedList } from "~/core/paged-list";
import { showFailure } from "~/core/toast";
import { localNumber } from "~/core/translations";
import type { Page } from "~/data/people/page";
import { stories } from "~/data/stories/stories";
import type { StoryMetadata } from "~/data/stories/story";
import { storyPicture } from "~/data/stories/story-picture";
import { IconButton } from "~/ui/buttons/icon-button";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import { useOwn } from "~/ui/hooks/use-notifier";
import { RemoteImage } from "~/ui/image/remote-image";
import { LayerContext } from "~/ui/navigation/navigation";
import { Screen } from "~/ui/navigation/screen";
import { PeopleList } from "~/ui/people/people-list";
import styles from "./story-viewers.module.css";
import { text } from "./texts";
import { ViewerActions } from "./viewer-actions";

interface StoryViewersProps {
  /** One of the user's own. */
  story: StoryMetadata;
  onDeleted: () => void;
}

/** Who has seen a story of the user, and what can be done about them and about the story. */
export function StoryViewers({ story, onDeleted }: StoryViewersProps) {
  const storyId = story.storyId ?? "";
  const [count, setCount] = useState<number | null>(null);
  const list = useOwn(() => new PagedList<Page>(stories.viewersOf(storyId, setCount)));
  const { close } = useContext(LayerContext)!;

  const remove = async () => {
    const act = async () => {
      const outcome = await stories.remove(storyId);
      if (!outcome.ok) return showFailure(outcome);
      close();
      onDeleted();
    };
    await confirm({ question: text("Delete this story?"), accept: text("Delete"), act });
  };
  const header = (
    <div className={styles.story}>
      <span>
        <RemoteImage url={storyPicture(story) ?? ""} fit="cover" />
      </span>
      <span>
        {count !== null && (
          <>
            <IconEye size={20} />
            <b>{localNumber(count)}</b>
          </>
        )}
      </span>
      <IconButton name={text("Delete story")} onClick={() => void remove()}>
        <IconTrash size={24} />
      </IconButton>
    </div>
  );
  return (
    <Screen title={text("Who saw it")}>
      <PeopleList
        list={list}
        header={header}
        empty={text("Nobody has seen this story yet.")}
        seenIn={{ list: "NULL" }}
        action={(page) => <ViewerActions page={page} storyId={storyId} />}
      />
    </Screen>
  );
}
