import { eraseDatabase } from "./database";

/** Deletes all that the app keeps on this device but its own code, which is there for a start without a connection. */
export async function eraseDeviceData(): Promise<void> {
  await eraseDatabase();
  localStorage.clear();
  for (const name of await caches.keys()) if (!name.startsWith("shell-")) await caches.delete(name);
  const files = await navigator.storage.getDirectory();
  for await (const name of files.keys()) await files.removeEntry(name, { recursive: true });
}
