import { useContext, useState } from "react";
import type { AddedSound } from "~/media/draft-item";
import { whenLoaded } from "~/ui/dialogs/with-loading";
import { LayerContext, openScreen, useIsOpen } from "~/ui/navigation/navigation";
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
const noFiles: readonly File[] = [];

/** From the plus button to the post. Each step lies over the one before, so that Back costs no more than a step. */
export function CreateScreen({ files = noFiles, sound, isStory = false }: Screens["create"]) {
  const [flow] = useState(() => new CreateFlow());
  const [hasBegun, setHasBegun] = useState(false);
  const layer = useContext(LayerContext);
  const isOpen = useIsOpen();
  const openStory = async (begun?: StoryDraft) => {
    const code = await whenLoaded(Promise.all([import("./story/make-story"), import("./story/story")]));
    if (!code) return;
    const [{ makeStory }, { Story }] = code;
    await makeStory(flow, isOpen, begun && new Story(begun));
  };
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
  const openTemplates = async () => {
    const code = await whenLoaded(import("./template/open-templates"));
    await code?.openTemplates(flow, next);
  };
  const openCamera = (sound?: AddedSound) => openPostCamera(flow, { sound, onNext: next });
  useKeptDraft(flow, isStory ? "story" : "post", async (draft) => {
    setHasBegun(true);
    if (draft?.story) await openStory(draft.story);
    else if (draft) return;
    else if (isStory) await openStory();
    else if (sound) await openCamera(sound).closed;
    else return;
    // Whoever turns away from the camera wanted nothing else. A post waits with its story where the code doesn't come.
    if (flow.items.value.length === 0 || flow.draft.story) layer?.close();
  });

  return (
    <Picker
      flow={flow}
      files={hasBegun ? files : noFiles}
      onCamera={() => void openCamera()}
      onStory={() => void (isRoadFree("story", "post") && openStory())}
      onTemplate={() => void openTemplates()}
      onNext={next}
    />
  );
}
