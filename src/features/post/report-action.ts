import { sendAnalyticsEvent } from "~/data/reports/analytics";

/** Reports what the user did with a post. */
export const reportAction = (action: string): void =>
  sendAnalyticsEvent("feeds_screen", "feed_screen_user_interaction", { feed_screen_interaction: action });
