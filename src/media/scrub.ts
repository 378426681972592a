const sought = new WeakMap<HTMLMediaElement, number>();

/**
 * Shows a second of a video while a finger looks for it. A seek that is under way ends first, so that there is always a
 * picture; of the seconds that come meanwhile only the last counts.
 */
export function scrub(media: HTMLMediaElement, second: number): void {
  if (!media.seeking) {
    // What another video was to show on this element counts no more.
    sought.delete(media);
    media.currentTime = second;
    return;
  }
  if (!sought.has(media)) media.addEventListener("seeked", () => settle(media), { once: true });
  sought.set(media, second);
}

/** Goes to the last of these seconds at once: no finger looks for another one any more. */
export function settle(media: HTMLMediaElement): void {
  const second = sought.get(media);
  if (second === undefined) return;
  sought.delete(media);
  media.currentTime = second;
}
