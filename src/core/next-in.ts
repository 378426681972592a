/** What follows in a ring; its first where the present one isn't among them. */
export const nextIn = <Item>(ring: readonly Item[], item: Item): Item =>
  ring[(ring.indexOf(item) + 1) % ring.length]!;
