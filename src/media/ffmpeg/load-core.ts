import url from "@ffmpeg/core/wasm?url";
import { missingCode } from "~/core/missing-code";

/** Bytes of it, unpacked: what arrives tells only how many it has when packed. */
const size = 32_232_419;

/** As long as the browser has room for it. */
let kept: WeakRef<WebAssembly.Module> | null = null;

async function load(
  signal: AbortSignal | undefined,
  onProgress: (share: number) => void,
): Promise<WebAssembly.Module> {
  const reply = await fetch(url, { signal });
  if (!reply.ok) throw missingCode(reply.status);
  let received = 0;
  const counted = reply.body!.pipeThrough(
    new TransformStream<Uint8Array, Uint8Array>({
      transform(part, controller) {
        received += part.length;
        onProgress(Math.min(1, received / size));
        controller.enqueue(part);
      },
    }),
  );
  const headers = { "Content-Type": "application/wasm" };
  return WebAssembly.compileStreaming(new Response(counted, { headers }));
}

/** Loads FFmpeg, some 10 MB, which few users ever need. */
export async function loadCore(...options: Parameters<typeof load>): Promise<WebAssembly.Module> {
  const known = kept?.deref();
  if (known) return known;
  const module = await load(...options).catch((error) => {
    // So it fails where the connection breaks, at first or on the way.
    throw error instanceof TypeError ? missingCode(error) : error;
  });
  kept = new WeakRef(module);
  return module;
}
