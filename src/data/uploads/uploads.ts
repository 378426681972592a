import { Notifier } from "~/core/notifier";

/** A file of a post or story with its size on the screen. A clip comes as two, its still first. */
export interface UploadFile {
  file: File;
  width: number;
  height: number;
}

export type UploadState =
  /** `progress` goes from 0 to 1 over both. */
  | { readonly type: "preparing" | "sending"; readonly progress: number }
  /** Goes on by itself when the connection is back. */
  | { readonly type: "offline" }
  /** "unusable": these files can't be sent at all. "refused": the server didn't take them. */
  | { readonly type: "failed"; readonly reason: "unusable" | "refused" }
  | { readonly type: "done" };

/** A post or story on its way to the server. */
export interface Upload {
  readonly id: string;
  readonly state: Notifier<UploadState>;
  /** None until they are prepared. */
  readonly files: readonly UploadFile[];
  /** Goes on after a lost connection or a refusal. */
  retry(): void;
  /** Gives up. */
  close(): void;
}

/** What the user has handed over last, until it has arrived or is given up. */
export const uploads = {
  post: new Notifier<Upload | null>(null),
  story: new Notifier<Upload | null>(null),
};

/** Whether another one has to wait: a failed one doesn't keep the user from starting anew. */
export function isUploading(kind: keyof typeof uploads): boolean {
  const upload = uploads[kind].value;
  return upload !== null && upload.state.value.type !== "failed";
}
