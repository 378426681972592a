import { read, write } from "./database";

/** A key that this device can use but nobody can read out. */
async function deviceKey(): Promise<CryptoKey> {
  const find = (): Promise<CryptoKey | undefined> => read("keys", (stored) => stored.get("secrets"));
  const kept = await find();
  if (kept) return kept;
  const made = await crypto.subtle.generateKey({ name: "AES-GCM", length: 256 }, false, [
    "encrypt",
    "decrypt",
  ]);
  // Another context may have made one in the meantime: the first one stored counts.
  await write("keys", (stored) => [stored.add(made, "secrets")]).catch(() => {});
  return (await find()) ?? made;
}

const ivLength = 12;

export async function encrypt(bytes: Uint8Array<ArrayBuffer>): Promise<Uint8Array<ArrayBuffer>> {
  const iv = crypto.getRandomValues(new Uint8Array(ivLength));
  const sealed = await crypto.subtle.encrypt({ name: "AES-GCM", iv }, await deviceKey(), bytes);
  const result = new Uint8Array(ivLength + sealed.byteLength);
  result.set(iv);
  result.set(new Uint8Array(sealed), ivLength);
  return result;
}

export async function decrypt(bytes: Uint8Array<ArrayBuffer>): Promise<Uint8Array<ArrayBuffer>> {
  const iv = bytes.subarray(0, ivLength);
  const sealed = bytes.subarray(ivLength);
  return new Uint8Array(await crypto.subtle.decrypt({ name: "AES-GCM", iv }, await deviceKey(), sealed));
}
