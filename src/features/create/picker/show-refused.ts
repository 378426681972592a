import { showToast } from "~/core/toast";

/** Tells of each file why it can't be used. */
export function showRefused(refused: readonly { file: File; reason: string }[]): void {
  if (refused.length === 0) return;
  const lines = refused.slice(0, 4).map(({ file, reason }) => `${file.name}\n${reason}`);
  showToast(lines.join("\n\n"), { seconds: 6 });
}
