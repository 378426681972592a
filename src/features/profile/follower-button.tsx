import { useState } from "react";
import { ask } from "~/core/ask";
import { removeFollower } from "~/data/people/follows";
import type { LoadedPage } from "~/data/people/relations";
import { CornerButton, PillButton } from "~/ui/buttons/action-buttons";
import { Radios } from "~/ui/controls/radios";
import { showAlertDialog } from "~/ui/dialogs/alert-dialog";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { FollowButton } from "~/ui/people/follow-button";
import { PageBlock } from "~/ui/people/page-block";
import { useRelation } from "~/ui/people/use-relation";
import { text } from "./texts";

type Choice = "remove" | "block";

/** On a row of the own followers: takes the page off them, or blocks it. */
export function FollowerButton({ page }: { page: LoadedPage }) {
  const [block] = useState(() => new PageBlock(page));
  const [isRemoving, setRemoving] = useState(false);
  const isBlocking = useNotifier(block.isBusy);
  const { isBlocked } = useRelation(page);

  const change = async () => {
    const choice = await choose();
    if (choice === "remove") await ask(setRemoving, removeFollower(page.pageId ?? ""));
    if (choice === "block" && block.isOpen()) await block.set(true);
  };
  // That leads to where the page is unblocked.
  if (isBlocked) return <FollowButton page={page} />;
  return (
    <PillButton busy={isRemoving || isBlocking} onClick={() => void change()}>
      {text("Remove")}
    </PillButton>
  );
}

const choose = (): Promise<Choice | undefined> =>
  showAlertDialog<Choice>(({ close }) => <Choices close={close} />, { title: text("Remove follower") })
    .closed;

function Choices({ close }: { close: (choice?: Choice) => void }) {
  const [selected, select] = useState<Choice>("remove");
  return (
    <>
      <Radios<Choice>
        label={text("Remove follower")}
        choices={[
          ["remove", text("Remove")],
          ["block", text("Block")],
        ]}
        selected={selected}
        onSelect={select}
      />
      <CornerButton filled answersEnter onClick={() => close(selected)}>
        {text(selected === "remove" ? "Remove" : "Block")}
      </CornerButton>
      <CornerButton onClick={() => close()}>{text("Cancel")}</CornerButton>
    </>
  );
}
