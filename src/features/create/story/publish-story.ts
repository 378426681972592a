import { hasAcceptedStoryAgreement } from "~/data/account/account-values";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { PostFiles } from "~/media/post-files";
import { agreeToStory } from "~/ui/dialogs/agreement-dialogs";
import type { CreateFlow } from "../create-flow";
import { isRoadFree, mayPublish } from "../publish/may-publish";
import { sendStory } from "../publish/send-post";
import type { Story } from "./story";

/** Sends a story on its way. False where it has to wait, or its author thinks better of it. */
export async function publishStory(flow: CreateFlow, story: Story): Promise<boolean> {
  if (!isRoadFree("story", "post")) return false;
  sendAnalyticsEvent("publish_screen", "create_story");
  if (!(await mayPublish(hasAcceptedStoryAgreement, agreeToStory))) return false;
  const items = [await story.finished()];
  await sendStory(flow, items, new PostFiles(items));
  return true;
}
