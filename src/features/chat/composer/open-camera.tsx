import { whenLoaded } from "~/ui/dialogs/with-loading";
import { open } from "~/ui/navigation/navigation";
import { type Offer, offerMedia } from "./offer";

/** Opens the camera over the conversation. It closes once the user has looked at what was taken. */
export async function openCamera(offer: Offer): Promise<void> {
  const loaded = await whenLoaded(import("../../camera/camera-screen"));
  if (!loaded) return;
  open(
    "screen",
    ({ close }) => (
      <loaded.CameraScreen
        takes="hold"
        lens="back"
        tools={["flash"]}
        onTaken={async ({ file }) => {
          if (await offerMedia(offer, file)) close();
        }}
        onClose={close}
      />
    ),
    { overTabs: true },
  );
}
