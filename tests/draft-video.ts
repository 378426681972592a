import { type DraftItem, type Edits, noEdits } from "~/media/draft-item";

const file = new File([], "a.mp4");

/** Twenty seconds on their way into a post. */
export const draftVideo = (edits: Partial<Edits>): DraftItem => ({
  id: "1",
  source: { kind: "video", file, shown: file, width: 9, height: 16, seconds: 20, hasSound: true },
  edits: { ...noEdits, ...edits },
});
