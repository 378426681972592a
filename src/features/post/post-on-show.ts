import type { TablerIcon } from "@tabler/icons-react";
import type { ComponentType } from "react";
import type { TextKey } from "~/core/translations";
import type { Place } from "~/data/api/post-repository";
import type { ContentMetadata } from "~/data/models/post";
import type { PostState } from "~/data/posts";
import { session } from "~/data/session";
import type { BottomSheetModel } from "~/ui/sheets/action-sheet";

/** A post on the screen, as its operations get it. */
export interface PostOnShow {
  post: ContentMetadata;
  state: PostState;
  /** The list in which it is shown. */
  place: Place;
  /** The user looks at it; otherwise it stands ready beside the one that is looked at. */
  isWatched: boolean;
  /** The page of the album on show, from 0. */
  albumPage: number;
  /** Whether pictures carry their product tags. */
  showsProducts: boolean;
  toggleProducts(): void;
}

/** Something to do with a post from the column beside it. */
export interface SideOperation {
  name: TextKey;
  Icon: ComponentType<PostOnShow>;
  appliesTo?(shown: PostOnShow): boolean;
  run(shown: PostOnShow): void;
  /** For what is on or off: says so to those who can't see the icon. */
  isOn?(shown: PostOnShow): boolean;
  /** The number under the icon, if it has one there, and what it opens. */
  count?: { of(shown: PostOnShow): number | null; open(shown: PostOnShow): void };
}

/** Something to do with a post from its menu. */
export interface MenuOperation {
  title(shown: PostOnShow): string;
  icon: TablerIcon;
  guide?: BottomSheetModel["guide"];
  appliesTo?(shown: PostOnShow): boolean;
  /** The menu has closed by then. */
  run(shown: PostOnShow): void;
}

/** Whether the signed-in user has posted it. */
export function isOwnPost({ staticMetadata }: ContentMetadata): boolean {
  const { userName } = session();
  return userName !== "" && staticMetadata?.page?.pageId === userName;
}
