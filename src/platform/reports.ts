import { settings } from "./settings";

/** Sends a small report and forgets it; without an address nothing leaves the phone. */
function send(url: string, body: object): void {
  if (!url) return;
  const text = JSON.stringify(body);
  if (!navigator.sendBeacon?.(url, text)) void fetch(url, { method: "POST", body: text }).catch(() => {});
}

export const analytics = {
  setCurrentScreen: (screenName: string) => send(settings.analyticsUrl, { screen: screenName }),
  logEvent: (name: string, parameters: Record<string, unknown> | null) =>
    send(settings.analyticsUrl, { event: name, parameters }),
  setUserProperty: (name: string, value: string) => send(settings.analyticsUrl, { property: name, value }),
};

export const attribution = {
  sendEvent: (code: string | null, attributes: Record<string, string>) =>
    send(settings.attributionUrl, { event: code, attributes }),
  addUserAttribute: (name: string, value: string) =>
    send(settings.attributionUrl, { attribute: name, value }),
};

interface Acquisition {
  source: string;
  campaign: string;
}

/** Where the user came from, as the address of the first visit told; null for most. */
export const acquisition = readAcquisition();

function readAcquisition(): Acquisition | null {
  try {
    const kept = localStorage.getItem("acquisition");
    if (kept) return JSON.parse(kept);
    const query = new URLSearchParams(location.search);
    const source = query.get("utm_source");
    if (!source) return null;
    const found = { source, campaign: query.get("utm_campaign") ?? "" };
    localStorage.setItem("acquisition", JSON.stringify(found));
    return found;
  } catch {
    return null;
  }
}

let crashUser = "";

export const crashReports = {
  setUserIdentifier(userName: string) {
    crashUser = userName;
  },
  record(error: unknown) {
    const { message, stack } = error instanceof Error ? error : { message: String(error), stack: "" };
    send(settings.crashReportUrl, { user: crashUser, message, stack });
  },
};
