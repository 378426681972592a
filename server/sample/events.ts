import type { Call, Reader } from "./access";
import type { Message } from "./mailbox";
import type { MailKind, World } from "./world";

/** The sign-in that did something. Its own device isn't told. */
export type Doer = Pick<Message, "session" | "deviceId">;

export const doerOf = ({ world, session }: Reader): Doer => ({
  session,
  deviceId: world.session(session).deviceId,
});

type Data = object | ((reader: Reader) => object);

/** Tells an account's devices what was done. */
export const tellOf = (
  world: World,
  doer: Doer,
  kind: MailKind,
  name: string,
  event: string,
  data: Data,
): void =>
  world.mailbox(kind, name).add({
    ...doer,
    event,
    data: typeof data === "function" ? (data as (reader: Reader) => object) : () => data,
  });

/** Tells an account's devices what happened, all but the one that did it. */
export function tell(context: Call, kind: MailKind, name: string, event: string, data: Data): void {
  const { reader } = context.var;
  tellOf(reader.world, doerOf(reader), kind, name, event, data);
}
