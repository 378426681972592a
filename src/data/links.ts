import { enumeration, Field, record, text, WrongKind } from "./record";
import { StoredMember, StoredRecord, type StoredValue } from "./store/bytes";

const relations = [
  ...["self", "first", "prev", "next", "last", "more", "url", "profilePicture", "comments", "likes"],
  ...[
    "followings",
    "followers",
    "subscriptions",
    "subscribers",
    "hottest",
    "hottestLastDay",
    "hottestLastWeek",
  ],
  ...[
    "recent",
    "exploreHottestLastDay",
    "exploreHottestLastWeek",
    "similarPosts",
    "original",
    "high",
    "medium",
  ],
  ...[
    "low",
    "product",
    "originalMusic",
    "musicThumbnail",
    "iconUrl",
    "imageUrl",
    "similarImages",
    "user_suggests",
  ],
] as const;

/** What a link of the server leads to. The order is that of the stored codes. */
export type LinkType = (typeof relations)[number];

export const LinkType = enumeration(
  Object.fromEntries(relations.map((name) => [name, name])) as Record<LinkType, string>,
  6,
);

const Link = record({ href: text }, 5);

/** The addresses that an object carries, by relation. Relations that the app doesn't know are left out. */
export type Links = { [relation in LinkType]?: string | null };

/** Reads a reply's list of `{rel, href}`. A missing list is an error: it marks a reply of another shape. */
function readLinks(list: unknown): Links {
  if (!Array.isArray(list)) throw new WrongKind("The links are missing.");
  const links: Links = {};
  for (const element of list) {
    const rel = text.rules.read(element.rel);
    const href = text.rules.read(element.href);
    const relation = LinkType.rules.read(rel);
    if (relation) links[relation] = href;
  }
  return links;
}

export const links = new Field<Links>({
  read: readLinks,
  store: (value) =>
    new Map(
      Object.entries(value).map(([relation, href]): [StoredValue, StoredValue] => [
        LinkType.rules.store(relation as LinkType),
        Link.rules.store({ href }),
      ]),
    ),
  load(value) {
    const found: Links = {};
    if (!(value instanceof Map)) return found;
    for (const [relation, link] of value) {
      const name = relation instanceof StoredMember ? LinkType.rules.load(relation) : null;
      if (name && link instanceof StoredRecord) found[name] = Link.rules.load(link)?.href ?? null;
    }
    return found;
  },
});

/** The address at one place of a list of links, where the server goes by place and not by relation. */
export const hrefAt = (index: number): Field<string | null> =>
  new Field<string | null>({
    read(list) {
      if (!Array.isArray(list)) throw new WrongKind("The links are missing.");
      return Link.rules.read(list[index])?.href ?? null;
    },
    store: text.rules.store,
    load: text.rules.load,
  }).as("links");
