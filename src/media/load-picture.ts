/** Has a picture loaded that may be shown soon. Resolves also where it can't be had. */
export async function loadPicture(address: string | null): Promise<void> {
  if (!address) return;
  const image = new Image();
  image.crossOrigin = "anonymous";
  image.src = address;
  await new Promise((resolve) => {
    image.onload = image.onerror = resolve;
  });
}
