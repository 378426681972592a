import { useContext } from "react";
import { confirm } from "../dialogs/confirm-dialog";
import { text } from "../texts";
import { LayerContext, useBack } from "./navigation";

/** Back asks before it throws away what the user has done on this screen. */
export function useLeaveQuestion(isChanged: () => boolean, question = text("Discard your changes?")): void {
  const layer = useContext(LayerContext);
  const ask = async () => {
    const leaves = await confirm({ question, accept: text("Discard") });
    if (leaves) layer?.close();
  };
  useBack(() => {
    if (!isChanged()) return false;
    void ask();
    return true;
  });
}
