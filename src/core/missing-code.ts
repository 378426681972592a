const name = "NetworkError";

/** How work fails where code of the app couldn't be loaded. Whoever is connected again may try once more. */
export const missingCode = (cause: unknown): DOMException => new DOMException(String(cause), name);

export const isMissingCode = (error: unknown): boolean =>
  error instanceof DOMException && error.name === name;

/** More of the app's code: `loadCode(import("./large"))`. */
export const loadCode = <Code>(loading: Promise<Code>): Promise<Code> =>
  loading.catch((error) => Promise.reject(missingCode(error)));
