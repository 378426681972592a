import { goHome } from "~/ui/navigation/enter-tab";
import { go } from "~/ui/navigation/screens";

/** Opens the creation flow, on files that were handed in where there are any. At its end the user goes on at home. */
export async function openCreation(files: readonly File[] = []): Promise<void> {
  const flow = await go("create", { files });
  if (!flow) return;
  await flow.closed;
  goHome();
}
