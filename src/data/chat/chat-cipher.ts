import { settings } from "~/platform/settings";

/*
 * The form in which chat messages travel and are stored. Server and clients derive the same keys from the names of
 * the two users, so this keeps a message from being read in passing, and from nobody who knows those names.
 */

export type MessageKey = CryptoKey;

const fromBase64 = (text: string): Uint8Array<ArrayBuffer> =>
  Uint8Array.from(atob(text), (character) => character.charCodeAt(0));

const toBase64 = (bytes: Uint8Array): string =>
  btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(""));

const cipher = () => ({ name: "AES-GCM", iv: fromBase64(settings.chatNonce).subarray(10, 22) });

/** The key of what `userName` sends in a conversation. */
export async function messageKey(userName: string, chatId: string): Promise<MessageKey> {
  const input = new TextEncoder().encode(chatId + settings.chatKeySeparator + userName);
  const digest = await crypto.subtle.digest("SHA-512", input);
  return crypto.subtle.importKey("raw", digest.slice(0, 32), "AES-GCM", false, ["encrypt", "decrypt"]);
}

export async function encrypt(message: object, key: MessageKey): Promise<string> {
  const plain = new TextEncoder().encode(JSON.stringify(message));
  return toBase64(new Uint8Array(await crypto.subtle.encrypt(cipher(), key, plain)));
}

/** The JSON text of a message. Fails for a body that was changed or belongs to another key. */
export async function decryptText(encryptedBody: string, key: MessageKey): Promise<string> {
  const plain = await crypto.subtle.decrypt(cipher(), key, fromBase64(encryptedBody));
  return new TextDecoder("utf-8", { fatal: true }).decode(plain);
}
