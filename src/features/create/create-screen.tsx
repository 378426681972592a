import { useContext, useEffect, useEffectEvent, useState } from "react";
import { showToast } from "~/core/toast";
import { isUploading } from "~/data/uploads/uploads";
import type { AddedSound } from "~/media/draft-item";
import { LayerContext, openScreen } from "~/ui/navigation/navigation";
import type { Screens } from "~/ui/navigation/screens";
import { CreateFlow } from "./create-flow";
import { ItemEditor } from "./item-editor";
import { Overview } from "./overview/overview";
import { openPostCamera } from "./picker/open-post-camera";
import { Picker } from "./picker/picker";
import { PublishForm } from "./publish/publish-form";
import { text } from "./texts";
import { useKeptDraft } from "./use-kept-draft";

const overTabs = { overTabs: true };

/** From the plus button to the post. Each step lies over the one before, so that Back costs no more than a step. */
export function CreateScreen({ files = [], sound }: Screens["create"]) {
  const [flow] = useState(() => new CreateFlow());
  const layer = useContext(LayerContext);
  useKeptDraft(flow, files.length === 0 && !sound);

  const publish = () => {
    if (isUploading("post")) {
      return void showToast(text("Your last post is still being published. Please wait a moment."));
    }
    openScreen(<PublishForm flow={flow} />, overTabs);
  };
  const overview = () => openScreen(<Overview flow={flow} onNext={publish} />, overTabs);
  /** One item may have become several. */
  const afterEditor = () => void (flow.items.value.length > 1 ? overview() : publish());
  const next = () => {
    const [only, ...others] = flow.items.value;
    if (others.length > 0) return void overview();
    const done = { name: text("Next"), onClick: afterEditor };
    if (only) openScreen(<ItemEditor flow={flow} id={only.id} done={done} />, overTabs);
  };
  const openCamera = (sound?: AddedSound) => openPostCamera(flow, { sound, onNext: next });
  const startWithSound = useEffectEvent(async () => {
    if (!sound) return;
    await openCamera(sound).closed;
    // Whoever turns away from the camera wanted nothing else.
    if (flow.items.value.length === 0) layer?.close();
  });
  useEffect(() => void startWithSound(), []);

  return <Picker flow={flow} files={files} onCamera={() => void openCamera()} onNext={next} />;
}
