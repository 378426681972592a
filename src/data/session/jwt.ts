/** The payload of a session token. The server alone checks the signature. */
export function parseJwt(token: string): Record<string, unknown> {
  const parts = token.split(".");
  if (parts.length !== 3) throw new Error("invalid token");
  const base64 = parts[1]!.replaceAll("-", "+").replaceAll("_", "/");
  const bytes = Uint8Array.from(atob(base64), (character) => character.charCodeAt(0));
  const payload = JSON.parse(new TextDecoder().decode(bytes));
  if (typeof payload !== "object" || payload === null || Array.isArray(payload))
    throw new Error("invalid payload");
  return payload;
}
