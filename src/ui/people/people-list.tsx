import type { ReactNode } from "react";
import type { Links } from "~/data/links";
import type { LoadedPage } from "~/data/people/relations";
import { type ListViewProps, RowList } from "../lists/list-view";
import { PageRow } from "../lists/page-row";
import { go } from "../screens";
import { FollowButton } from "./follow-button";

type Person = LoadedPage & { title: string | null; links: Links };

interface PeopleListProps<Listed> extends Omit<ListViewProps<Listed>, "children" | "shown"> {
  /** Stands at the end of a row, where that isn't the follow button. */
  action?: (page: Listed) => ReactNode;
}

/** A paged list of people. Each leads to their page, and can be followed there and then. */
export const PeopleList = <Listed extends Person>({
  action = (page) => <FollowButton page={page} />,
  ...view
}: PeopleListProps<Listed>) => (
  <RowList
    {...view}
    row={(page, index) => (
      <PageRow page={page} index={index} onOpen={() => openPage(page)}>
        {action(page)}
      </PageRow>
    )}
  />
);

const openPage = ({ pageId, links }: Person) =>
  void go("profile", { pageId: pageId ?? "", url: links.recent, seenIn: { list: "PROFILE" } });
