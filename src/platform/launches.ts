interface LaunchQueue {
  setConsumer(consumer: (launch: { targetURL?: string }) => void): void;
}

let open = (_address: URL): void => {};

/** Opens a link to the app itself as the phone would. */
export const launch = (address: URL): void => open(address);

/** Told the address of every link that opens the installed app while it runs. */
export function onLaunch(listener: (address: URL) => void): void {
  open = listener;
  const { launchQueue } = window as { launchQueue?: LaunchQueue };
  // The launch that brought this page up still stands in the queue, and comes at once.
  let isOver = true;
  launchQueue?.setConsumer(({ targetURL }) => {
    if (!isOver && targetURL) listener(new URL(targetURL));
  });
  isOver = false;
}
