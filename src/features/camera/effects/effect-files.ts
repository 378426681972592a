import SparkMD5 from "spark-md5";
import type { CameraEffect, EffectFile } from "~/data/creation/camera-effects";
import { download } from "~/platform/download";
import { KeptFiles } from "~/platform/kept-files";

const kept = new KeptFiles("effects");

const isWhole = async (file: Blob, digest: string | null): Promise<boolean> =>
  SparkMD5.ArrayBuffer.hash(await file.arrayBuffer()) === digest;

/** A file of an effect, from this device where it has been here before. Null where it can't be had whole. */
async function whole({ name, md5, links }: EffectFile): Promise<Blob | null> {
  const key = name ?? "";
  const copy = await kept.get(key);
  if (copy && (await isWhole(copy, md5))) return copy;
  const url = links[0]?.href;
  // One that comes damaged gets a second chance, and not from the browser's memory.
  for (const cache of ["default", "reload"] as const) {
    const file = url && (await download(url, { cache }));
    if (!file) return null;
    if (!(await isWhole(file, md5))) continue;
    await kept.put(key, file);
    return file;
  }
  return null;
}

/** An effect's files, by what the server calls them. */
export type EffectFiles = Readonly<Record<"assets" | "models" | "textures", readonly Blob[]>>;

/** Null where one of them is missing. An effect without any of its own was never finished. */
export async function filesOf({ assets, models, textures }: CameraEffect): Promise<EffectFiles | null> {
  const all = await Promise.all([...assets, ...models, ...textures].map(whole));
  const files = all.filter((file) => file !== null);
  if (assets.length === 0 || files.length < all.length) return null;
  return {
    assets: files.slice(0, assets.length),
    models: files.slice(assets.length, -textures.length || undefined),
    textures: files.slice(assets.length + models.length),
  };
}
