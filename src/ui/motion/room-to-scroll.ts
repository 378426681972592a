/** Whether something from `inner` outwards, up to `outer`, can still scroll forward or back along the axis. */
export function hasRoomToScroll(inner: Element, outer: Element, axis: "x" | "y", forward: boolean): boolean {
  for (let element: Element | null = inner; element && element !== outer; element = element.parentElement) {
    const room =
      axis === "y" ? element.scrollHeight - element.clientHeight : element.scrollWidth - element.clientWidth;
    const scrolled = Math.abs(axis === "y" ? element.scrollTop : element.scrollLeft);
    if (room < 1 || (forward ? scrolled > room - 1 : scrolled < 1)) continue;
    const style = getComputedStyle(element);
    if (/auto|scroll/.test(axis === "y" ? style.overflowY : style.overflowX)) return true;
  }
  return false;
}
