import { useContext } from "react";
import { LayerContext, type Opened } from "~/ui/navigation/navigation";

/** Lets another screen take the place of this one: whoever comes back from there is at the chat list again. */
export function useLeadOn() {
  const layer = useContext(LayerContext);
  return async (opening: Promise<Opened<void> | undefined>): Promise<void> => {
    if (await opening) layer?.close();
  };
}
