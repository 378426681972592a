import { useContext, useEffect, useEffectEvent } from "react";
import { listenToAll } from "~/core/notifier";
import { showToast } from "~/core/toast";
import { loadOwnPage } from "~/data/people/profile";
import { session } from "~/data/session/session";
import { type DraftKind, KeptDraft } from "~/data/uploads/kept-draft";
import { onPaused } from "~/platform/life-cycle";
import { choose } from "~/ui/dialogs/confirm-dialog";
import { LayerContext } from "~/ui/navigation/navigation";
import type { CreateFlow, Draft } from "./create-flow";
import { showInAlbum } from "./picker/album";
import { text } from "./texts";

/** Changes come in bursts. */
const restMs = 300;

/** Keeps each step of the flow on the device from now on. Returns the function that ends it. */
function keepSteps(flow: CreateFlow, kept: KeptDraft, kind: DraftKind): () => void {
  /** Words wait for other photos, too. A duet is nothing without its video. */
  const hasPost = () =>
    flow.items.value.length > 0 || (kind !== "duet" && flow.details.value.title.trim() !== "");
  const isEmpty = () => !hasPost() && !flow.draft.story;
  let waiting: ReturnType<typeof setTimeout> | undefined;
  let isHandedOver = false;
  const keep = async () => {
    clearTimeout(waiting);
    waiting = undefined;
    if (isHandedOver) return;
    try {
      await (isEmpty() ? kept.remove() : kept.keep(flow.draft));
      flow.isUnkept = false;
    } catch (error) {
      if (!flow.isUnkept) reportError(error);
      flow.isUnkept = true;
    }
  };
  const keepSoon = () => {
    waiting ??= setTimeout(keep, restMs);
  };
  flow.handOver = async () => {
    flow.isPublished = true;
    if (flow.story.value && hasPost()) return;
    const keeping = keep();
    isHandedOver = true;
    await keeping;
    return kept.key;
  };
  let leaveStory = () => {};
  const stops = [
    onPaused(keep),
    listenToAll(flow.items, flow.details)(keepSoon),
    flow.story.listen((story) => {
      leaveStory();
      leaveStory = story?.listen(keepSoon) ?? (() => {});
      keepSoon();
    }),
  ];
  let hasEnded = false;
  const end = () => {
    if (hasEnded) return;
    hasEnded = true;
    for (const stop of [leaveStory, ...stops]) stop();
    const isLeft = flow.isEdited && !isEmpty() && !flow.isPublished && !session().signedOut.aborted;
    void keep().then(() => isLeft && !flow.isUnkept && showToast(text("Saved as a draft")));
  };
  const { signedOut, ended } = session();
  // Where the server ends the session, the app closes everything: what is open then waits for its author. A guest who
  // signs in goes on.
  signedOut.addEventListener("abort", () => ended.aborted || end());
  return end;
}

const duetName = ({ duetWith }: Draft) =>
  duetWith ? text("It’s a duet with {name}.", { name: duetWith }) : text("It’s a duet.");

/** Null for a new beginning. Nothing comes back where the user wants neither that nor the draft. */
async function chosenDraft(kept: KeptDraft, kind: DraftKind): Promise<Draft | null | undefined> {
  // One that can't be read keeps nobody from making another.
  const draft = await kept.read<Draft>().catch(reportError);
  if (!draft) return null;
  const goesOn = await choose({
    question: text("Continue your draft?"),
    detail: kind === "duet" ? duetName(draft) : undefined,
    accept: text("Continue"),
    decline: text("Start over"),
  });
  if (goesOn === undefined) return;
  if (goesOn) return draft;
  // A full phone deletes nothing. What is made next takes its place.
  await kept.remove().catch(reportError);
  return null;
}

/**
 * What was made until the app was closed, or the flow was left, comes back: only its author deletes it. `begin` is told
 * what is gone on with, or null for a new beginning.
 */
export function useKeptDraft(flow: CreateFlow, kind: DraftKind, begin: (draft: Draft | null) => void): void {
  const layer = useContext(LayerContext);
  const start = useEffectEvent(async (hasLeft: () => boolean) => {
    const found = await KeptDraft.find(kind);
    const draft = await chosenDraft(found, kind);
    if (hasLeft()) return;
    if (draft === undefined) return layer?.close();
    if (draft) {
      showInAlbum(draft.items.map(({ source }) => source));
      flow.restore(draft);
    }
    const end = keepSteps(flow, draft ? found : found.anew(kind), kind);
    begin(draft);
    // Another device may have made the account private since: then what is begun here is for followers alone.
    if (session().hasToken) void loadOwnPage().then(() => flow.details.notify());
    return end;
  });
  useEffect(() => {
    let hasLeft = false;
    const started = start(() => hasLeft);
    started.catch(reportError);
    return () => {
      hasLeft = true;
      void started.then((end) => end?.());
    };
  }, []);
}
