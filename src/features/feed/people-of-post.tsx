import type { ReactNode } from "react";
import { type ListSource, PagedList } from "~/core/paged-list";
import type { Page } from "~/data/people/page";
import { RowList } from "~/ui/lists/list-view";
import { PageRow } from "~/ui/lists/page-row";
import { Screen } from "~/ui/screen";
import { go } from "~/ui/screens";
import { useOwn } from "~/ui/use-notifier";

interface PeopleOfPostProps {
  title: string;
  source: ListSource<Page>;
  header?: ReactNode;
}

const openPage = ({ pageId, links }: Page) =>
  go("profile", { pageId: pageId ?? "", url: links.recent, seenIn: { list: "PROFILE" } });

/** The pages that have done something with a post; each leads to its profile. */
export function PeopleOfPost({ title, source, header }: PeopleOfPostProps) {
  const list = useOwn(() => new PagedList(source));
  return (
    <Screen title={title}>
      <RowList
        list={list}
        header={header}
        row={(page, index) => <PageRow page={page} index={index} onOpen={() => void openPage(page)} />}
      />
    </Screen>
  );
}
