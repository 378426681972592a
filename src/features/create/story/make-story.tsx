import IconPhoto from "@tabler/icons-react/icons/IconPhoto";
import type { Edits } from "~/media/draft-item";
import { pickFiles } from "~/platform/pick-files";
import { withLoading } from "~/ui/dialogs/with-loading";
import { closeAll, open } from "~/ui/navigation/navigation";
import { CameraScreen } from "../../camera/camera-screen";
import { forgetLastStyle } from "../../editor/styled-text/text-editor";
import { type CreateFlow, newItem } from "../create-flow";
import { shortened } from "../picker/choose-media";
import { takeOne } from "../picker/take-one";
import { text } from "../texts";
import { Story } from "./story";
import { storyFrame, storyItem } from "./story-item";
import { StoryScreen } from "./story-screen";

/** Seconds of a video from the camera. */
const longest = 15;

/** Nothing comes back where the file can't be used; the user knows why. */
async function storyOf(file: File, edits: Partial<Edits>, isFromCamera: boolean): Promise<Story | undefined> {
  const media = await takeOne(file, { isFromCamera });
  const [item] = media ? await shortened(newItem(media, edits), 1) : [];
  if (!item) return;
  forgetLastStyle();
  return Story.begin(await withLoading(storyItem(item)));
}

/** A photo or video from the camera, in the shape of a story, or one of the phone's. */
const takeStory = (): Promise<Story | undefined> =>
  open<Story>(
    "screen",
    ({ close }) => {
      const take = async (...taken: Parameters<typeof storyOf>) => {
        const story = await storyOf(...taken);
        if (story) close(story);
      };
      const pick = async () => {
        const [file] = await pickFiles("image/*,video/*");
        if (file) await take(file, {}, false);
      };
      return (
        <CameraScreen
          takes="either"
          tools={["timer", "flash", "filters", "effects", "sound"]}
          longest={longest}
          frame={storyFrame}
          onClose={() => close()}
          onTaken={({ file, filters, sound }) => void take(file, { filters, sound }, true)}
        >
          <button type="button" aria-label={text("Add from device")} onClick={() => void pick()}>
            <IconPhoto size={26} />
          </button>
        </CameraScreen>
      );
    },
    { overTabs: true },
  ).closed;

/** Tells whether the story is on its way. Where the app has closed the whole flow, it stays in there as a draft. */
async function finish(flow: CreateFlow, isOpen: () => boolean, story: Story): Promise<boolean> {
  flow.story.set(story);
  const canvas = open<boolean>(
    "screen",
    ({ close }) => <StoryScreen flow={flow} story={story} onPublished={() => close(true)} />,
    { overTabs: true },
  );
  const isPublished = (await canvas.closed) ?? false;
  if (isPublished || isOpen()) flow.story.set(null);
  return isPublished;
}

/**
 * From the camera to the canvas, and back again until the story is on its way or the user leaves the camera. `isOpen`
 * tells whether the flow still is: the app may have closed everything.
 */
export async function makeStory(flow: CreateFlow, isOpen: () => boolean, begun?: Story): Promise<void> {
  let story = begun ?? (await takeStory());
  while (story && !(await finish(flow, isOpen, story))) story = isOpen() ? await takeStory() : undefined;
  if (story) closeAll();
}
