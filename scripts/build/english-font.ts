import { mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { brotliCompressSync, brotliDecompressSync } from "node:zlib";
import type { Plugin } from "vite";

const source = "node_modules/@fontsource-variable/vazirmatn/files/vazirmatn-latin-wght-normal.woff2";
const folder = "node_modules/.tavlo";

/** How far lines reach above and below the baseline, in parts of the font's size. */
const [above, below] = [1.12, 0.46];

/** Tables that WOFF2 knows by number. */
const [head, hhea, os2, glyf, loca] = [1, 2, 6, 10, 11];

function withLines(font: Buffer): Buffer {
  const starts = new Map<number, number>();
  let at = 48;
  const readLength = (): number => {
    for (let value = 0; ; ) {
      const byte = font[at++]!;
      value = value * 128 + (byte & 127);
      if (byte < 128) return value;
    }
  };
  let start = 0;
  for (let table = 0; table < font.readUInt16BE(12); table++) {
    const flags = font[at++]!;
    const kind = flags & 63;
    if (kind === 63) at += 4;
    const length = readLength();
    const isPlain = flags >> 6 === (kind === glyf || kind === loca ? 3 : 0);
    starts.set(kind, start);
    start += isPlain ? length : readLength();
  }
  const tables = brotliDecompressSync(font.subarray(at, at + font.readUInt32BE(20)));
  const units = tables.readUInt16BE(starts.get(head)! + 18);
  const [up, down] = [Math.round(above * units), Math.round(below * units)];
  for (const place of [starts.get(hhea)! + 4, starts.get(os2)! + 68]) {
    tables.writeInt16BE(up, place);
    tables.writeInt16BE(-down, place + 2);
  }
  tables.writeUInt16BE(up, starts.get(os2)! + 74);
  tables.writeUInt16BE(down, starts.get(os2)! + 76);

  const packed = brotliCompressSync(tables);
  const made = Buffer.concat([font.subarray(0, at), packed, Buffer.alloc(-(at + packed.length) & 3)]);
  made.writeUInt32BE(made.length, 8);
  made.writeUInt32BE(packed.length, 20);
  return made;
}

/**
 * The font's own lines are laid out for Persian letters, which reach far below: English would stand too high in them.
 * Safari doesn't let a style change that, so the app has a copy of the font's English part with other lines.
 */
export const englishFont: Plugin = {
  name: "english-font",
  config() {
    const path = `${folder}/vazirmatn-english.woff2`;
    mkdirSync(folder, { recursive: true });
    writeFileSync(path, withLines(readFileSync(source)));
    return { resolve: { alias: { "vazirmatn-english.woff2": `${process.cwd()}/${path}` } } };
  },
};
