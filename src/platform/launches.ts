interface LaunchQueue {
  setConsumer(consumer: (launch: { targetURL?: string }) => void): void;
}

/** `isWithin`: the link was tapped in the app itself. */
type Listener = (address: URL, isWithin: boolean) => void;

let open: Listener = () => {};

/** Follows a link to the app that stands in the app. */
export const followWithin = (address: URL): void => open(address, true);

/** Told the address of every link to the app that is followed while it runs. */
export function onLaunch(listener: Listener): void {
  open = listener;
  const { launchQueue } = window as { launchQueue?: LaunchQueue };
  // The launch that brought this page up still stands in the queue, and comes at once.
  let isOver = true;
  launchQueue?.setConsumer(({ targetURL }) => {
    if (!isOver && targetURL) listener(new URL(targetURL), false);
  });
  isOver = false;
}
