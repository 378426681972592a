import { box, session } from "../session/session";
import { type Kept, kept } from "./kept";
import type { AnyKind, Kind, Prepare } from "./kind";
import { join, onTheirWay } from "./on-their-way";
import { Sending } from "./sending";

/** The one road for all that people send. It is written down before it leaves, and gone when it has arrived. */
export const outbox = {
  /**
   * Takes something off the user's hands. Resolves when the device has a copy: from then on the app may be closed. What
   * comes of it is told by what it gives back.
   * `prepare` is for what is in the making already. The draft that it came of goes in the moment in which that copy is
   * kept.
   */
  async send<Payload, Made>(
    kind: Kind<Payload, Made>,
    payload: Payload,
    prepare?: Prepare<Payload>,
    draft?: Kept["draft"],
  ): Promise<Sending<Payload, Made>> {
    const last = onTheirWay.value.at(-1)?.number ?? 0;
    const entry: Kept = {
      id: crypto.randomUUID(),
      account: box().name,
      kind: kind.name,
      // The phone's clock may have been set back.
      number: Math.max(Date.now(), last + 1),
      isPrepared: false,
      draft,
      before: null,
      failure: null,
      crashes: 0,
    };
    // A phone without room for a copy sends it all the same. Its draft stays until it has arrived.
    const isKept = kept.put(entry, payload).catch(reportError);
    const sending = new Sending(kind, entry, payload, prepare);
    join(sending);
    await isKept;
    return sending;
  },

  /** Goes on with what was on its way when the app was closed or the account signed out. */
  async resume(kinds: Readonly<Record<string, () => Promise<AnyKind>>>): Promise<void> {
    const { signedOut } = session();
    for (const { kept: entry, payload } of await kept.all()) {
      const kind = await kinds[entry.kind]?.();
      if (signedOut.aborted) return;
      const isThere = onTheirWay.value.some(({ id }) => id === entry.id);
      if (kind && !isThere) join(new Sending(kind, entry, payload));
    }
  },
};
