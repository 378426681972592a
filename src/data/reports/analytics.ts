/*
 * Passes screens, events and user properties on to the analytics and attribution services. The
 * last screen is kept in currentScreen, so a repeated screen isn't reported again, and callers can
 * pass it to report an event without a change of screen.
 */
import { os } from "~/platform/device";
import { acquisition, analytics, attribution } from "~/platform/reports";
import { settings } from "~/platform/settings";
import { session } from "../session/session";

/** The screen reported last. An event on the same screen passes this. */
export let currentScreen = "";

const inBrackets = (values: unknown[]) => `(${values.join(", ")})`;

/** Reports a screen, when it is another than before, and what happened on it. */
export function sendAnalyticsEvent(
  screen: string,
  event: string | null = null,
  parameters: Record<string, unknown> | null = null,
): void {
  if (screen !== currentScreen) {
    currentScreen = screen;
    analytics.setCurrentScreen(screen);
  }
  if (event) analytics.logEvent(event, parameters);
  // A mere change of screen ends here and never reaches attribution; parameters without an event
  // do.
  if (!event && !parameters) return;
  const code = settings.attributionCodes[event ?? ""] ?? null;
  // Attribution gets one attribute for the whole set: { a: 1, b: 2 } becomes { "(a, b)": "(1, 2)"
  // }.
  const attributes = parameters && {
    [inBrackets(Object.keys(parameters))]: inBrackets(Object.values(parameters)),
  };
  attribution.sendEvent(code, attributes ?? {});
}

export const sendAnalyticsLogSearch = (kind: "post" | "user" | "tag" | "music", term: string): void =>
  analytics.logEvent("search", { search_term: term, origin: kind });

export function sendAnalyticsUserStatus(): void {
  const status = session().hasToken ? "Register" : "NotRegister";
  attribution.addUserAttribute("user_status", status);
  analytics.setUserProperty("user_status", status);
  // Without acquisition data only the sign-in status is reported.
  if (!acquisition) return;
  analytics.setUserProperty("sign_up_platform", os === "ios" ? "Platform_IOS" : "Platform_Android");
  analytics.setUserProperty("campaignSource", acquisition.source);
  analytics.setUserProperty("campaignName", acquisition.campaign);
  analytics.setUserProperty("apkSource", "");
}
