/** The digest of a text. */
export const digest = async (algorithm: "SHA-1" | "SHA-256", text: string): Promise<Uint8Array> =>
  new Uint8Array(await crypto.subtle.digest(algorithm, new TextEncoder().encode(text)));
