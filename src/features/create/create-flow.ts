import { Notifier } from "~/core/notifier";
import { isPublicProfile } from "~/data/account/account-values";
import type { Kept } from "~/data/outbox/kept";
import { box } from "~/data/session/session";
import type { PostDetails } from "~/data/uploads/publish";
import { type DraftItem, type Edits, noEdits } from "~/media/draft-item";
import type { SourceMedia } from "~/media/source-media";
import type { Story, StoryDraft } from "./story/story";

export const newItem = (source: SourceMedia, edits: Partial<Edits> = {}): DraftItem => ({
  id: crypto.randomUUID(),
  source,
  edits: { ...noEdits, ...edits },
});

/** Until its author decides, a post is private where the account was as they began it, or is as they send it. */
type DraftDetails = Omit<PostDetails, "isPrivate"> & { isPrivate: boolean | null };

/** What is in the making as the device keeps it while the app is away. */
export interface Draft {
  readonly items: readonly DraftItem[];
  readonly details: DraftDetails;
  readonly story?: StoryDraft;
  /** Whose video a duet answers. */
  readonly duetWith?: string | null;
}

/** A post in the making: what the user has chosen, in order, and has done to it. */
export class CreateFlow {
  readonly items = new Notifier<readonly DraftItem[]>([]);
  /** What the author says about it, and decides. */
  readonly details = new Notifier<DraftDetails>({
    title: "",
    isPrivate: !box().get(isPublicProfile) || null,
    preventComment: false,
    preventSave: false,
    preventRepost: false,
  });
  /** The story that the user makes instead, while its canvas is open. */
  readonly story = new Notifier<Story | null>(null);
  /** The kept one that its author goes on with, until its canvas opens: its code may not come. */
  #keptStory: StoryDraft | undefined;
  duetWith: string | null = null;
  /** The template that its author looked at last. */
  templateIndex = 0;
  /** Its author has sent what they came for. */
  isPublished = false;
  /** Keeps the last step, and tells where: what is sent takes its place. A post that waits behind a story stays. */
  handOver: () => Promise<Kept["draft"]> = async () => undefined;
  /** The phone doesn't keep it, for want of room or in a private window: it would be lost with the screen. */
  isUnkept = false;
  /** What each item was before its last changes. */
  readonly #before = new Map<string, readonly DraftItem[]>();
  #isRestored = false;

  constructor() {
    this.story.listen(() => {
      this.#keptStory = undefined;
    });
  }

  /** What is sent along now. */
  get postDetails(): PostDetails {
    const { isPrivate, ...others } = this.details.value;
    return { ...others, isPrivate: isPrivate ?? !box().get(isPublicProfile) };
  }

  get draft(): Draft {
    return {
      items: this.items.value,
      details: this.details.value,
      story: this.story.value?.draft ?? this.#keptStory,
      duetWith: this.duetWith,
    };
  }

  /** Goes on with what was kept. */
  restore({ items, details, story, duetWith = null }: Draft): void {
    this.#isRestored = true;
    this.#keptStory = story;
    this.duetWith = duetWith;
    this.items.set(items);
    this.details.set(details);
  }

  item(id: string): DraftItem | undefined {
    return this.items.value.find((item) => item.id === id);
  }

  add(items: readonly DraftItem[]): void {
    this.items.set([...this.items.value, ...items]);
  }

  remove(id: string): void {
    this.#before.delete(id);
    this.items.set(this.items.value.filter((item) => item.id !== id));
  }

  /** Puts what a tool has made of an item in its place: one, or several where it was split. */
  replace(id: string, changed: readonly DraftItem[]): void {
    const old = this.item(id);
    if (!old) return;
    const [only, ...others] = changed;
    if (only && others.length === 0) this.#before.set(only.id, [...(this.#before.get(id) ?? []), old]);
    this.items.set(this.items.value.flatMap((item) => (item === old ? changed : [item])));
  }

  canUndo(id: string): boolean {
    return (this.#before.get(id)?.length ?? 0) > 0;
  }

  /** Takes back the last change of an item. */
  undo(id: string): void {
    const before = [...(this.#before.get(id) ?? [])];
    const last = before.pop();
    if (!last) return;
    this.#before.set(id, before);
    this.items.set(this.items.value.map((item) => (item.id === id ? last : item)));
  }

  /** Something would be lost that the user has worked on. */
  get isEdited(): boolean {
    const { draft } = this;
    return (
      (this.#isRestored && draft.items.length > 0) ||
      draft.details.title.trim() !== "" ||
      this.story.value?.isWorthKeeping ||
      draft.items.some(({ id }) => this.canUndo(id))
    );
  }
}
