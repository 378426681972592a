import type { ComponentType } from "react";
import type { Place } from "~/data/api/post-repository";
import type { ContentMetadata } from "~/data/models/post";
import type { PostState } from "~/data/posts";

/** The post that the user looks at, as its operations get it. */
export interface PostOnShow {
  post: ContentMetadata;
  state: PostState;
  /** The list in which it is shown. */
  place: Place;
  /** The page of the album on show, from 0. */
  albumPage: number;
}

/** Something to do with a post from the column beside it. */
export interface SideOperation {
  /** Its key in the translations. */
  name: string;
  Icon: ComponentType<PostOnShow>;
  appliesTo?(shown: PostOnShow): boolean;
  run(shown: PostOnShow): void;
  /** For what is on or off: says so to those who can't see the icon. */
  isOn?(shown: PostOnShow): boolean;
  /** The number under the icon, and what it opens. */
  count?: { of(shown: PostOnShow): number; open(shown: PostOnShow): void };
}
