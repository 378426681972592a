import { useSyncExternalStore } from "react";
import { type LoadedPage, type Relation, relationChanged, relations } from "~/data/people/relations";

/** What the signed-in user is to a page, as it is now. */
export const useRelation = (page: LoadedPage): Relation =>
  useSyncExternalStore(relationChanged.listen, () => relations.of(page));
