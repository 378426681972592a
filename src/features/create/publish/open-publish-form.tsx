import { openScreen } from "~/ui/navigation/navigation";
import type { CreateFlow } from "../create-flow";
import { isRoadFree } from "./may-publish";
import { PublishForm } from "./publish-form";

/** The last step of a post, unless another one or a story is still on its way. */
export function openPublishForm(flow: CreateFlow): void {
  if (isRoadFree("post", "story")) openScreen(<PublishForm flow={flow} />, { overTabs: true });
}
