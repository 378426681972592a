/** What the server tells the page with its HTML, so that a new value needs no new build. */
interface Settings {
  /** Divides the time of a request into the buckets that its signature names. */
  signatureBucketMs: number;
  /** Base64 of at least 22 bytes; the chat cipher takes 12 of them. Every client of one network has the same. */
  chatNonce: string;
  /** One character of the chat keys' making, also the same for all. */
  chatKeySeparator: string;
  /** The key of the push service with which this app subscribes; empty: no push messages. */
  pushPublicKey: string;
  analyticsUrl: string;
  attributionUrl: string;
  /** The attribution service's own codes for the events that it counts. */
  attributionCodes: Record<string, string>;
  crashReportUrl: string;
  /** Where the links lead that the network's other apps share. */
  websiteUrl: string;
}

const defaults: Settings = {
  signatureBucketMs: 300_000,
  chatNonce: "",
  chatKeySeparator: "|",
  pushPublicKey: "",
  analyticsUrl: "",
  attributionUrl: "",
  attributionCodes: {},
  crashReportUrl: "",
  websiteUrl: "",
};

function read(): Settings {
  const element = globalThis.document?.getElementById("settings");
  try {
    return { ...defaults, ...JSON.parse(element?.textContent || "{}") };
  } catch {
    return defaults;
  }
}

export const settings: Settings = read();
