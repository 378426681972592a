import type { CameraEffect, EffectFile } from "~/data/creation/camera-effects";
import { checkedFile } from "~/data/creation/checked-file";
import { KeptFiles } from "~/platform/kept-files";

const kept = new KeptFiles("effects");

const whole = ({ name, md5, links }: EffectFile): Promise<Blob | null> =>
  checkedFile(kept, { name: name ?? "", url: links[0]?.href, md5 });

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
