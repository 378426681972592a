import type { TablerIcon } from "@tabler/icons-react";
import { type ComponentType, createContext } from "react";
import type { Post } from "~/data/posts/post";
import type { PostState } from "~/data/posts/posts";
import type { SeenIn } from "~/data/posts/seen-in";
import { session } from "~/data/session/session";
import type { MenuAction } from "~/ui/sheets/action-sheet";

/** A post on the screen, as its operations get it. */
export interface PostOnShow {
  post: Post;
  state: PostState;
  /** The list in which it is shown. */
  seenIn: SeenIn;
  /** The page of the album on show, from 0. */
  albumPage: number;
  /** Whether pictures carry their product tags. */
  showsProducts: boolean;
  toggleProducts(): void;
}

/**
 * Whether the user looks at the post; otherwise it stands ready beside the one that is looked at. Only who asks is drawn
 * anew in the middle of a swipe.
 */
export const IsWatched = createContext(false);

/** Something to do with a post: from the column beside it, or from its menu. */
export interface PostOperation {
  name(shown: PostOnShow): string;
  icon: TablerIcon;
  /** Stands in the column instead of the icon where it changes with the post. */
  ColumnIcon?: ComponentType<PostOnShow>;
  appliesTo?(shown: PostOnShow): boolean;
  run(shown: PostOnShow): void;
  /** For what is on or off: says so to those who can't see the icon. */
  isOn?(shown: PostOnShow): boolean;
  /** The number that the column shows under the icon, how it is read out, and what it opens. */
  count?: {
    of(shown: PostOnShow): number | null;
    name(count: number): string;
    open(shown: PostOnShow): void;
  };
  /** Explains it in the menu, the first time that the account sees it. */
  guide?(): MenuAction["guide"];
}

/** Whether the signed-in user has posted it. */
export function isOwnPost({ staticMetadata }: Post): boolean {
  const { userName } = session();
  return userName !== "" && staticMetadata?.page?.pageId === userName;
}
