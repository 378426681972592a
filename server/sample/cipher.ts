import { createCipheriv, createDecipheriv, createHash } from "node:crypto";
import { pageSettings } from "../settings";

const kind = "aes-256-gcm";
const tagLength = 16;
const nonce = Buffer.from(pageSettings.chatNonce, "base64").subarray(10, 22);

/** A conversation's id: both names in the order of their characters, joined by ",". */
export const chatIdOf = (a: string, b: string): string => [a, b].sort().join(",");

/** It follows from the two names and the sender's. */
const keyOf = (chatId: string, sender: string): Buffer =>
  createHash("sha512")
    .update(chatId + pageSettings.chatKeySeparator + sender)
    .digest()
    .subarray(0, 32);

/** Encrypts a message as its sender's app does. */
export function encrypt(message: object, chatId: string, sender: string): string {
  const cipher = createCipheriv(kind, keyOf(chatId, sender), nonce);
  const text = Buffer.concat([cipher.update(JSON.stringify(message), "utf8"), cipher.final()]);
  return Buffer.concat([text, cipher.getAuthTag()]).toString("base64");
}

/** The message again; null where it was made in another way. */
export function decrypt(body: string, chatId: string, sender: string): Record<string, unknown> | null {
  const bytes = Buffer.from(body, "base64");
  const cipher = createDecipheriv(kind, keyOf(chatId, sender), nonce);
  try {
    cipher.setAuthTag(bytes.subarray(-tagLength));
    const text = Buffer.concat([cipher.update(bytes.subarray(0, -tagLength)), cipher.final()]);
    return JSON.parse(text.toString());
  } catch {
    return null;
  }
}
