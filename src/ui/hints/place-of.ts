/** Where something stands, if it can be explained: not under a sheet or screen, on its way out, or hidden. */
export function placeOf(target: Element): string | null {
  if (!target.isConnected || target.closest("[inert], [aria-hidden=true], [data-closing], :disabled"))
    return null;
  const { x, y, width, height } = target.getBoundingClientRect();
  const isInView = x >= 0 && y >= 0 && x + width <= innerWidth && y + height <= innerHeight;
  return isInView && width > 0 ? [x, y].map(Math.round).join() : null;
}
