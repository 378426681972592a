/** Opens a web address in the browser, apart from the app. False for anything that isn't one. */
export function openOutside(address: string): boolean {
  const url = URL.parse(address);
  if (!url || !/^https?:$/.test(url.protocol)) return false;
  window.open(url, "_blank", "noopener,noreferrer");
  return true;
}
