import { useEffect, useEffectEvent, useState } from "react";
import { session } from "~/data/account/session";
import { KeptDraft } from "~/data/uploads/kept-draft";
import { onPaused } from "~/platform/life-cycle";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import type { CreateFlow, Draft } from "./create-flow";
import { album } from "./picker/album";
import { text } from "./texts";

/** Phones close an app that is away, even while the user picks a file for it. What was made until then comes back. */
export function useKeptDraft(
  flow: CreateFlow,
  mayRestore: boolean,
  goOn: (draft: Draft) => void = () => {},
): void {
  const [kept] = useState(() => new KeptDraft());
  const goOnNow = useEffectEvent(goOn);
  const offer = useEffectEvent(async () => {
    const draft = await kept.read<Draft>();
    if (!draft || !mayRestore) return;
    const goesOn = await confirm({
      question: text("Continue your draft?"),
      accept: text("Continue"),
      decline: text("Start over"),
    });
    if (!goesOn) return;
    const media = new Set(draft.items.map(({ source }) => source).toReversed());
    album.media.set([...media, ...album.media.value]);
    flow.restore(draft);
    goOnNow(draft);
  });
  useEffect(() => {
    void offer();
    const keep = () => {
      // A phone without room for it has it as long as the app is open.
      if (flow.items.value.length > 0 || flow.story) kept.keep(flow.draft).catch(reportError);
    };
    const stop = onPaused(keep);
    const isSignedOut = () => session().signedOut.aborted;
    const wasSignedOut = isSignedOut();
    return () => {
      stop();
      // Where the server has ended the session, it waits for its author to come back.
      if (isSignedOut() && !wasSignedOut) keep();
      else void kept.remove();
    };
  }, [flow, kept]);
}
