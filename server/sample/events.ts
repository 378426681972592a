import type { Call, Reader } from "./access";
import { isBlocked } from "./rules";
import type { Activity, MailKind } from "./world";

/** Tells an account's devices what happened, all but the one that did it. */
export function tell(
  context: Call,
  kind: MailKind,
  name: string,
  event: string,
  data: object | ((reader: Reader) => object),
): void {
  const { reader } = context.var;
  reader.world.mailbox(kind, name).add({
    session: reader.session,
    deviceId: reader.world.session(reader.session).deviceId,
    event,
    data: typeof data === "function" ? (data as (reader: Reader) => object) : () => data,
  });
}

/** Puts an act into the activity list of the person that it concerns. */
export function note(
  { world, person }: Reader,
  name: string,
  activity: Omit<Activity, "actor" | "at">,
): void {
  if (!person || person.name === name || isBlocked(world, person.name, name)) return;
  const list = world.activities.get(name) ?? [];
  world.activities.set(name, [{ ...activity, actor: person.name, at: Date.now() }, ...list]);
}
