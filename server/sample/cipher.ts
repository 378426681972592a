import { createCipheriv, createHash } from "node:crypto";
import { pageSettings } from "../settings";

const nonce = Buffer.from(pageSettings.chatNonce, "base64").subarray(10, 22);

/** A conversation's id: both names in the order of their characters, joined by ",". */
export const chatIdOf = (a: string, b: string): string => [a, b].sort().join(",");

/** Encrypts a message as its sender's app does: with a key that follows from the two names and the sender's. */
export function encrypt(message: object, chatId: string, sender: string): string {
  const input = chatId + pageSettings.chatKeySeparator + sender;
  const key = createHash("sha512").update(input).digest().subarray(0, 32);
  const cipher = createCipheriv("aes-256-gcm", key, nonce);
  const text = Buffer.concat([cipher.update(JSON.stringify(message), "utf8"), cipher.final()]);
  return Buffer.concat([text, cipher.getAuthTag()]).toString("base64");
}
