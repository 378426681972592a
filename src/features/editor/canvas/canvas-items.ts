import { Notifier } from "~/core/notifier";
import { DeleteZone } from "./delete-zone";
import { identity, type Matrix } from "./matrix";
import { noGuides } from "./snapping";

/** What lies on a canvas, and where: as it is kept. */
export interface Placed<Content> {
  readonly content: Content;
  readonly transform: Matrix;
}

/** The same while fingers may move it. */
export interface CanvasItem<Content> {
  readonly key: number;
  readonly content: Content;
  readonly transform: Notifier<Matrix>;
}

let lastKey = 0;

/** The things on one canvas, from back to front. */
export class CanvasItems<Content> {
  readonly list: Notifier<readonly CanvasItem<Content>[]>;
  readonly deleteZone = new DeleteZone();
  readonly guides = new Notifier(noGuides);
  /** How much larger than in its own units the canvas is shown; 0 until it is. */
  readonly scale = new Notifier(0);

  constructor(placed: readonly Placed<Content>[] = []) {
    this.list = new Notifier<readonly CanvasItem<Content>[]>(
      placed.map(({ content, transform }) => newItem(content, transform)),
    );
  }

  /** Puts something in the middle, above all others or right under one of them. */
  add(
    content: Content,
    { transform = identity, under }: { transform?: Matrix; under?: CanvasItem<Content> } = {},
  ) {
    const list = [...this.list.value];
    const place = list.findIndex(({ key }) => key === under?.key);
    list.splice(place < 0 ? list.length : place, 0, newItem(content, transform));
    this.list.set(list);
  }

  /** Gives an item a new look in its old place. */
  change(item: CanvasItem<Content>, content: Content): void {
    this.list.set(this.list.value.map((one) => (one.key === item.key ? { ...one, content } : one)));
  }

  remove(item: CanvasItem<Content>): void {
    this.list.set(this.list.value.filter(({ key }) => key !== item.key));
  }

  placed(): Placed<Content>[] {
    return this.list.value.map(({ content, transform }) => ({ content, transform: transform.value }));
  }
}

const newItem = <Content>(content: Content, transform: Matrix): CanvasItem<Content> => ({
  key: ++lastKey,
  content,
  transform: new Notifier(transform),
});
