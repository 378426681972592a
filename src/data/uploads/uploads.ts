import { onTheirWay } from "../outbox/on-their-way";
import type { Sending } from "../outbox/sending";

/** A file of a post or story with its size on the screen. A clip comes as two, its still first. */
export interface UploadFile {
  file: File;
  width: number;
  height: number;
}

/** What is published: its files, or what they are still to be made of. */
export interface Publication<Items = unknown> {
  readonly items: Items | null;
  readonly files: readonly UploadFile[];
}

/** A post or story on its way. */
export type Upload = Sending<Publication>;

/** Whether another one has to wait: a failed one doesn't keep the user from starting anew. */
export const isUploading = (kind: "post" | "story"): boolean =>
  onTheirWay.value.some((one) => one.kind.name === kind && one.state.value.type !== "failed");
