import { text } from "~/core/translations";
import { ComingSoon } from "~/ui/coming-soon";
import { openScreen } from "~/ui/navigation";
import { goHome } from "./enter-tab";

/** Opens the creation flow over the whole app: at the gallery and camera, or on files that were handed in. */
export async function openCreation(_files: readonly File[] = []): Promise<void> {
  await openScreen(<ComingSoon title={text("Create")} />, { overTabs: true }).closed;
  goHome();
}
