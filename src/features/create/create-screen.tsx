import { useContext, useEffect, useEffectEvent, useState } from "react";
import type { AddedSound } from "~/media/draft-item";
import { whenLoaded } from "~/ui/dialogs/with-loading";
import { LayerContext, openScreen } from "~/ui/navigation/navigation";
import type { Screens } from "~/ui/navigation/screens";
import { CreateFlow } from "./create-flow";
import { ItemEditor } from "./item-editor";
import { Overview } from "./overview/overview";
import { openPostCamera } from "./picker/open-post-camera";
import { Picker } from "./picker/picker";
import { isRoadFree } from "./publish/may-publish";
import { openPublishForm } from "./publish/open-publish-form";
import type { StoryDraft } from "./story/story";
import { text } from "./texts";
import { useKeptDraft } from "./use-kept-draft";

const overTabs = { overTabs: true };

/** From the plus button to the post. Each step lies over the one before, so that Back costs no more than a step. */
export function CreateScreen({ files = [], sound, isStory = false }: Screens["create"]) {
  const [flow] = useState(() => new CreateFlow());
  const layer = useContext(LayerContext);
  const openStory = async (begun?: StoryDraft) => {
    if (!begun && !isRoadFree("story", "post")) return;
    const code = await whenLoaded(Promise.all([import("./story/make-story"), import("./story/story")]));
    if (!code) return;
    const [{ makeStory }, { Story }] = code;
    await makeStory(flow, begun && new Story(begun));
  };
  useKeptDraft(flow, files.length === 0 && !sound && !isStory, ({ story }) => story && void openStory(story));

  const publish = () => openPublishForm(flow);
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
  const startWithCamera = useEffectEvent(async () => {
    if (!sound && !isStory) return;
    await (isStory ? openStory() : openCamera(sound).closed);
    // Whoever turns away from the camera wanted nothing else.
    if (flow.items.value.length === 0) layer?.close();
  });
  useEffect(() => void startWithCamera(), []);

  return (
    <Picker
      flow={flow}
      files={files}
      onCamera={() => void openCamera()}
      onStory={() => void openStory()}
      onNext={next}
    />
  );
}
