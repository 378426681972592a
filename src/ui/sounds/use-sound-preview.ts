import { useEffect } from "react";
import { useOwn } from "../hooks/use-notifier";
import { useIsInView } from "../navigation/navigation";
import { type Audible, SoundPreview } from "./sound-preview";

/** The sounds of a screen are heard while it is in view. `following` names the next one at the end of each. */
export function useSoundPreview(following?: (id: string) => Audible | undefined): SoundPreview {
  const preview = useOwn(() => new SoundPreview(following));
  const isInView = useIsInView();
  useEffect(() => {
    if (!isInView) preview.pause();
  }, [preview, isInView]);
  return preview;
}
