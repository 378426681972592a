declare module "libheif-js/libheif-wasm/libheif-bundle.mjs" {
  interface HeicImage {
    get_width(): number;
    get_height(): number;
    /** Fills in the pixels. Null where it can't. */
    display(into: ImageData, done: (shown: ImageData | null) => void): void;
  }
  export default function createLibheif(): {
    HeifDecoder: new () => { decode(file: ArrayBuffer): HeicImage[] };
  };
}
