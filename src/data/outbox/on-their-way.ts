import { Notifier } from "~/core/notifier";
import type { Sending } from "./sending";

/** All that the active account has on its way to the server or waiting for its author, in the order of sending. */
export const onTheirWay = new Notifier<readonly Sending[]>([]);

/** What was given up and may be there all the same. It shows nowhere, and is deleted as soon as it is found. */
export const givenUp = new Set<Sending>();

export function join<Payload, Made>(sending: Sending<Payload, Made>): void {
  if (sending.ended.aborted) return;
  const one = sending as Sending;
  onTheirWay.set([...onTheirWay.value, one]);
  const leave = () => onTheirWay.set(onTheirWay.value.filter((other) => other !== one));
  one.ended.addEventListener("abort", leave);
}
