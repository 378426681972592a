import { lazy, Suspense } from "react";
import type { SuggestionFeedProps } from "./suggestion-feed";

const SuggestionFeed = lazy(() => import("./suggestion-feed"));

/** Users to follow. The code comes with the first of them, and no start waits for it. */
export const Suggestions = (props: SuggestionFeedProps) => (
  <Suspense>
    <SuggestionFeed {...props} />
  </Suspense>
);
