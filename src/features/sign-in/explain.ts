import type { Failure } from "~/core/outcome";
import { failureText, showToast } from "~/core/toast";

/** Says what went wrong: a refusal in the words given for its status, all else as everywhere. */
export const explain = (failure: Failure, words: Readonly<Record<number, string>>): void =>
  showToast(words[failure.status ?? 0] ?? failureText(failure));
