import { done, type Outcome } from "~/core/outcome";
import { act } from "./acts";
import type { Interaction } from "./interaction";
import type { followedPages } from "./interaction-sets";

/**
 * Does something to one thing, or takes it back, and notes in its set what came of it. `send` is given the record that
 * taking it back needs. What the set already says isn't asked for again.
 */
export async function setInteraction(
  set: typeof followedPages,
  id: string,
  isWanted: boolean,
  // biome-ignore lint/suspicious/noConfusingVoidType: a request that takes something back gives nothing.
  send: (known: Interaction | null) => Promise<Outcome<Interaction | void>>,
): Promise<Outcome> {
  const known = set.find(id);
  if ((known !== null) === isWanted) return done;
  const answer = await act(() => send(known));
  if (answer.ok && answer.value) {
    const isNamed = set.idOf(answer.value) === id;
    set.add(isNamed ? answer.value : { ...answer.value, id });
  } else if (answer.ok) set.remove(id);
  // It may have happened although the answer was lost.
  return answer.ok || set.has(id) === isWanted ? done : answer;
}
