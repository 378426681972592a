import type { Call, Reader } from "./access";
import type { Device } from "./mailbox";
import type { MailKind, World } from "./world";

export const doerOf = ({ world, session }: Reader): Device => world.session(session).device;

type Data = object | ((reader: Reader) => object);

/** Tells an account's devices what was done. */
export const tellOf = (
  world: World,
  doer: Device,
  kind: MailKind,
  name: string,
  event: string,
  data: Data,
): void =>
  world.mailbox(kind, name).add({
    doer,
    event,
    data: typeof data === "function" ? (data as (reader: Reader) => object) : () => data,
  });

/** Tells an account's devices what happened, the one that did it as well. */
export function tell(context: Call, kind: MailKind, name: string, event: string, data: Data): void {
  const { reader } = context.var;
  tellOf(reader.world, doerOf(reader), kind, name, event, data);
}
