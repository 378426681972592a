import { showToast } from "~/core/toast";
import type { Template } from "~/data/creation/templates";
import type { SourceMedia } from "~/media/source-media";
import { type Opened, openScreen } from "~/ui/navigation/navigation";
import { type CreateFlow, newItem } from "../create-flow";
import { shortened } from "../picker/choose-media";
import { mayRemove } from "../picker/may-remove";
import { takeOne } from "../picker/take-one";
import { text } from "../texts";
import { canMakeFilms } from "./template-film";
import { TemplateList } from "./template-list";
import { TemplatePhotos } from "./template-photos";
import { TemplatePreview } from "./template-preview";

const overTabs = { overTabs: true };

/** From a template to its video, which becomes all of the post. Then the next step opens at once. */
export async function openTemplates(flow: CreateFlow, onNext: () => void): Promise<void> {
  if (!(await canMakeFilms())) return showToast(text("Your device doesn’t support this feature."));

  const make = (template: Template, photos: readonly SourceMedia[], picking: Opened<void>) => {
    const use = async (file: File) => {
      const reason = text("Your new video takes the place of what you had chosen for the post.");
      if (!(await mayRemove(flow, flow.items.value, reason))) return;
      const media = await takeOne(file, { isFromCamera: true });
      const items = media ? await shortened(newItem(media), 1) : [];
      if (items.length === 0) return;
      flow.items.set(items);
      onNext();
      for (const step of [preview, picking, list]) step.close();
    };
    const leave = () => {
      preview.close();
      picking.close();
    };
    const preview = openScreen(
      <TemplatePreview
        template={template}
        photos={photos.map(({ shown }) => shown)}
        onDone={use}
        onOtherTemplate={leave}
      />,
      overTabs,
    );
  };
  const pick = (template: Template) => {
    const picking = openScreen(
      <TemplatePhotos
        count={template.numberOfInput ?? 0}
        onChosen={(photos) => make(template, photos, picking)}
      />,
      overTabs,
    );
  };
  const list = openScreen(<TemplateList flow={flow} onChosen={pick} />, overTabs);
}
