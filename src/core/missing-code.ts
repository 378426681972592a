import { type Failure, noAnswer, outdated } from "./outcome";

const name = "NetworkError";

/** How work fails where code of the app couldn't be loaded. Whoever is connected again may try once more. */
export const missingCode = (cause: unknown): DOMException => new DOMException(String(cause), name);

export const isMissingCode = (error: unknown): boolean =>
  error instanceof DOMException && error.name === name;

/** More of the app's code: `loadCode(import("./large"))`. */
export const loadCode = <Code>(loading: Promise<Code>): Promise<Code> =>
  loading.catch((error) => Promise.reject(missingCode(error)));

/** Offers the build that the server has, where that is another one. The app tells how. */
export const otherBuild: { offer: () => Promise<boolean> } = { offer: async () => false };

/**
 * Why code couldn't be loaded. Mostly the connection was lost; but the server has only the code of its newest build, and
 * no connection brings back that of an older one.
 */
export const whyMissing = async (): Promise<Failure> => ((await otherBuild.offer()) ? outdated : noAnswer);
