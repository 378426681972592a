import { missingCode } from "~/core/missing-code";

/** An error comes as text: not every one can be sent. */
type WorkerAnswer<Answer> = Answer | { readonly error: string };

/** Asks a worker that lives on. The answer comes through the port that is sent along; so others may be asked for meanwhile. */
export function askWorker<Answer extends object>(
  worker: Worker,
  question: object,
  handedOver: readonly Transferable[] = [],
): Promise<Answer> {
  const { port1, port2 } = new MessageChannel();
  return new Promise<Answer>((resolve, reject) => {
    // One that couldn't be loaded has no message.
    worker.addEventListener(
      "error",
      ({ message }) => reject(message ? new Error(message) : missingCode("The worker didn't start.")),
      { once: true },
    );
    port1.onmessage = ({ data }: MessageEvent<WorkerAnswer<Answer>>) => {
      port1.close();
      if ("error" in data) reject(new Error(data.error));
      else resolve(data);
    };
    worker.postMessage(question, [port2, ...handedOver]);
  });
}
