import { useHint } from "~/ui/hints/use-hint";
import { useIsInView } from "~/ui/navigation/navigation";
import { addAccountHint } from "../home/add-account-hint";
import { text } from "./texts";

const target = (name: string) => document.querySelector(`[data-tour="${name}"]:not([inert] *)`);

/** Shows the user around the own page, the first time that it is in view. */
export function useTour(isOwn: boolean): void {
  const isInView = useIsInView();
  useHint(isOwn && isInView ? "score" : undefined, () => [
    addAccountHint(),
    {
      target: target("menu"),
      title: text("Private account"),
      text: text("To let only your followers see your posts, go to Settings → Account → Private account."),
    },
    {
      target: target("score"),
      title: text("Score"),
      text: text("See your score, and turn the wheel once a day."),
    },
  ]);
}
