import { goHome } from "~/ui/navigation/enter-tab";
import { navigation } from "~/ui/navigation/navigation";
import { go } from "~/ui/navigation/screens";

/** Opens the creation flow, on files that were handed in where there are any. At its end the user goes on at home. */
export async function openCreation(files: readonly File[] = []): Promise<void> {
  const flow = await go("create", { files });
  if (!flow) return;
  const { tab } = navigation.value;
  await flow.closed;
  // A link may have led to another tab.
  if (navigation.value.tab === tab) goHome();
}
