/** Browsers soon forget a picture that nobody shows. */
const held: HTMLImageElement[] = [];
const mostHeld = 8;

/** Has a picture loaded that may be shown soon. Resolves also where it can't be had. */
export async function loadPicture(address: string | null): Promise<void> {
  if (!address) return;
  const image = new Image();
  image.crossOrigin = "anonymous";
  image.src = address;
  held.push(image);
  if (held.length > mostHeld) held.shift();
  await new Promise((resolve) => {
    image.onload = image.onerror = resolve;
  });
}
