import type { Call, Reader } from "./access";
import type { MailKind } from "./world";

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
