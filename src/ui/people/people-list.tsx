import type { ReactNode } from "react";
import type { Links } from "~/data/links";
import type { LoadedPage } from "~/data/people/relations";
import type { SeenIn } from "~/data/posts/seen-in";
import { type ListViewProps, RowList } from "../lists/list-view";
import { PageRow } from "../lists/page-row";
import { FollowButton } from "./follow-button";
import { openPage } from "./open-page";

type Person = LoadedPage & { title: string | null; links: Links };

interface PeopleListProps<Listed> extends Omit<ListViewProps<Listed>, "children" | "shown"> {
  /** Stands at the end of a row, where that isn't the follow button. */
  action?: (page: Listed) => ReactNode;
  /** What the list is, for the page that is opened from it. */
  seenIn?: SeenIn;
  /** Told of each page that comes into view. */
  onSeen?: (page: Listed) => void;
}

/** A paged list of people. Each leads to their page, and can be followed there and then. */
export const PeopleList = <Listed extends Person>({
  action = (page) => <FollowButton page={page} />,
  seenIn = { list: "PROFILE" },
  onSeen,
  ...view
}: PeopleListProps<Listed>) => (
  <RowList
    {...view}
    row={(page, index) => (
      <PageRow
        page={page}
        index={index}
        onOpen={() => void openPage(page, seenIn)}
        onSeen={onSeen && (() => onSeen(page))}
      >
        {action(page)}
      </PageRow>
    )}
  />
);
