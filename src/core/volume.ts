import { ageOf } from "./age";
import { Notifier } from "./notifier";

/** How loud videos and stories play: 0 is muted, 0.5 is on. The app starts muted. */
export const volume = new Notifier(0);

export function toggleSound(): void {
  volume.set(volume.value === 0 ? 0.5 : 0);
}

const longAbsenceMs = 120_000;

/** After a long absence sound would come as a surprise. `pausedAt` is 0 when the app was never left. */
export function muteAfterAbsence(pausedAt: number): void {
  if (pausedAt > 0 && ageOf(pausedAt) > longAbsenceMs && volume.value > 0) volume.set(0);
}
