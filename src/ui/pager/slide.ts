/** An animation reaches so many places each way; further on a new one begins. */
const reach = 100;
/** Browsers round the time of an animation. */
const msEach = 1000;

/**
 * Moves an element to any place between others, as `transformAt` has them. An animation that stands still is put there:
 * a new style for each frame would take Chromium twice as long.
 */
export function slide(element: Element, transformAt: (place: number) => string): (place: number) => void {
  let middle = Number.NaN;
  let animation: Animation | undefined;
  return (place) => {
    if (!(Math.abs(place - middle) < reach)) {
      for (const last of element.getAnimations()) last.cancel();
      middle = Math.round(place);
      const transform = [transformAt(middle - reach), transformAt(middle + reach)];
      animation = element.animate({ transform }, { duration: 2 * reach * msEach, fill: "both" });
      animation.pause();
    }
    animation!.currentTime = (place - middle + reach) * msEach;
  };
}
