import { useState } from "react";
import { openScreen } from "~/ui/navigation";
import { CreateFlow } from "./create-flow";
import { Editor } from "./editor/editor";
import { Overview } from "./overview/overview";
import { openPostCamera } from "./picker/open-post-camera";
import { Picker } from "./picker/picker";
import { text } from "./texts";

/** From the plus button to the post. Each step lies over the one before, so that Back costs no more than a step. */
export function CreateScreen({ files = [] }: { files?: readonly File[] }) {
  const [flow] = useState(() => new CreateFlow());
  const overTabs = { overTabs: true };

  const publish = () => {};
  const next = () => {
    const [only, ...others] = flow.items.value;
    if (!only) return;
    if (others.length > 0) openScreen(<Overview flow={flow} onNext={publish} />, overTabs);
    else
      openScreen(
        <Editor flow={flow} id={only.id} done={{ name: text("Next"), onClick: publish }} />,
        overTabs,
      );
  };
  const openCamera = () => openPostCamera(flow, next);
  return <Picker flow={flow} files={files} onCamera={openCamera} onNext={next} />;
}
