/**
 * Safari lets an element sound only once the code of a tap has touched it. So a few elements serve all players in turn,
 * and the first tap wakes them.
 */
const usual = 6;
/** For what begins by itself after a tap, such as a duet and the sound of its other video. */
const spare = 2;
const free = new Set<HTMLVideoElement>();
const asleep = new Set<HTMLVideoElement>();
let made = 0;

function makeElement(): HTMLVideoElement {
  const element = document.createElement("video");
  element.playsInline = true;
  // Firefox would lay a button of its own over it.
  element.disablePictureInPicture = true;
  element.preload = "auto";
  asleep.add(element);
  made++;
  return element;
}

function wake(): void {
  while (made < usual || free.size < spare) free.add(makeElement());
  for (const element of asleep) {
    // What changes nothing doesn't count.
    element.muted = !element.muted;
    element.muted = !element.muted;
  }
  asleep.clear();
}

globalThis.document?.addEventListener("click", wake, { capture: true });

export function takeElement(): HTMLVideoElement {
  const [element = makeElement()] = free;
  free.delete(element);
  return element;
}

export function giveBackElement(element: HTMLVideoElement): void {
  element.pause();
  element.remove();
  element.removeAttribute("src");
  element.load();
  free.add(element);
}
