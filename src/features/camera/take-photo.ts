import { whenLoaded } from "~/ui/dialogs/with-loading";
import { open } from "~/ui/navigation/navigation";

/** Opens the camera over the whole app. Gives the photo, or nothing where the user turned away. */
export async function takePhoto(): Promise<File | undefined> {
  const loaded = await whenLoaded(import("./photo-camera"));
  if (!loaded) return;
  return open<File>("screen", ({ close }) => loaded.photoCamera(close), { overTabs: true }).closed;
}
