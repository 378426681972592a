import { useState } from "react";
import { showError } from "~/core/show-error";
import type { DraftItem } from "~/media/draft-item";
import { text } from "./texts";
import type { ToolProps } from "./tool";

/** The Done button of a tool that draws first. Where that fails, the tool stays open with all that the user has made. */
export function useFinish(finish: () => Promise<DraftItem | undefined>, onDone: ToolProps["onDone"]) {
  const [isBusy, setIsBusy] = useState(false);
  const onClick = async () => {
    setIsBusy(true);
    try {
      onDone(await finish());
    } catch (error) {
      showError(error);
      setIsBusy(false);
    }
  };
  return { name: text("Done"), isBusy, onClick: () => void onClick() };
}
