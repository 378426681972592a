import type { CameraEffect } from "~/data/creation/camera-effects";
import type { Effect } from "./effect";
import type { EffectFiles } from "./effect-files";
import { type FaceModel, readModel } from "./face-model";
import * as shaders from "./shaders";

async function decoded(file: Blob): Promise<HTMLImageElement> {
  const picture = new Image();
  picture.src = URL.createObjectURL(file);
  try {
    await picture.decode();
    return picture;
  } finally {
    URL.revokeObjectURL(picture.src);
  }
}

const model = async (file: Blob): Promise<FaceModel> => readModel(await file.text());
const all = <From, To>(files: readonly From[], read: (file: From) => Promise<To>) =>
  Promise.all(files.map(read));

export const behindPeople = async (picture: Blob): Promise<Effect> => ({
  ...{ shader: shaders.background, picture: await decoded(picture), finds: "person" },
});
const over = async (picture: Blob): Promise<Effect> => ({
  shader: shaders.overlay,
  picture: await decoded(picture),
});
const onFace = async (models: readonly Blob[], paints: readonly Blob[]): Promise<Effect> => ({
  ...{ shader: shaders.plain, finds: "face" },
  ...{ models: await all(models, model), paints: await all(paints, decoded) },
});

type Kind = (files: EffectFiles, name: string) => Promise<Effect> | Effect | null | undefined | false;

/** What the server's kinds of effects do. One that lacks what it needs does nothing. */
const kinds: Readonly<Record<string, Kind>> = {
  VirtualBackground: ({ textures: [picture] }) => picture && behindPeople(picture),
  TextureOnCamera: ({ textures: [picture] }) => picture && over(picture),
  SimpleFilter: ({ assets: [picture] }) => picture && over(picture),
  /** Several things in the same paint. */
  FaceFilter: ({ models, textures: [paint] }) => paint && onFace(models, [paint]),
  /** One thing in several paints. */
  FaceFilter2: ({ models, textures }) => textures.length > 0 && onFace(models.slice(0, 1), textures),
  CameraColor: () => ({ shader: shaders.tinted, tint: [150, 0, 0] }),
  MagicFilter(_, name) {
    const shader = shaders.magic[Number(/^Magic (\d+)$/.exec(name)?.[1]) - 1];
    return shader ? { shader } : null;
  },
};

/** What some effects allow beyond their kind, by their names. */
interface Extras {
  /** What the user may choose for it. */
  readonly choice?: "background" | "color";
  /** For so many seconds a face tries on its paints as a video begins. */
  readonly triesOnFor?: number;
}

const extras = new Map<string | null | undefined, Extras>([
  ["Virtual Background", { choice: "background" }],
  ["Red Camera", { choice: "color" }],
  ["Celebrity", { triesOnFor: 3 }],
]);
export const extrasOf = (effect: CameraEffect | null): Extras => extras.get(effect?.name) ?? {};

/** Null for an effect that this version doesn't know. */
export async function effectOf({ type, name }: CameraEffect, files: EffectFiles): Promise<Effect | null> {
  const kind = Object.hasOwn(kinds, type ?? "") && kinds[type!];
  return (kind && (await kind(files, name ?? ""))) || null;
}
