import { later } from "~/ui/loading/later";

/** Users to follow. The code comes with the first of them, and no start waits for it. */
export const Suggestions = later(async () => (await import("./suggestion-feed")).SuggestionFeed);
