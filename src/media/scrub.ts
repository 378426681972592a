const sought = new WeakMap<HTMLMediaElement, number>();

/**
 * Shows a second of a video while a finger looks for it. A seek that is under way ends first, so that there is always a
 * picture; of the seconds that come meanwhile only the last counts.
 */
export function scrub(media: HTMLMediaElement, second: number): void {
  if (!media.seeking) {
    media.currentTime = second;
    return;
  }
  if (!sought.has(media)) {
    const goOn = () => {
      media.currentTime = sought.get(media)!;
      sought.delete(media);
    };
    media.addEventListener("seeked", goOn, { once: true });
  }
  sought.set(media, second);
}
