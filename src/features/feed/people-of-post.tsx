import { type ReactNode, useContext } from "react";
import { type ListPage, PagedListBloc } from "~/core/paged-list";
import type { Links } from "~/data/models/links";
import type { Page } from "~/data/models/page";
import { openProfile } from "~/ui/destinations";
import { PageRow } from "~/ui/lists/page-row";
import { PagedList } from "~/ui/lists/paged-list";
import { LayerContext } from "~/ui/navigation";
import { TavloAppBar } from "~/ui/small/tavlo-app-bar";
import { TavloSafeArea } from "~/ui/small/tavlo-safe-area";
import { useOwnBloc } from "~/ui/use-notifier";

/** A page of what was done, as a page of those who did it. */
export const byPage = (acts: readonly { page: Page | null }[], { more }: Links): ListPage<Page> => ({
  items: acts.flatMap(({ page }) => page ?? []),
  more,
});

interface PeopleOfPostProps {
  title: string;
  /** The address of the first page. */
  url: string;
  load: (url: string) => Promise<ListPage<Page> | null>;
  header?: ReactNode;
}

/** The pages that have done something with a post; each leads to its profile. */
export function PeopleOfPost({ title, url, load, header }: PeopleOfPostProps) {
  const layer = useContext(LayerContext);
  const list = useOwnBloc(() => new PagedListBloc<Page>({ url, load, keyOf: ({ pageId }) => pageId ?? "" }));
  return (
    <TavloSafeArea>
      <TavloAppBar title={title} onBack={layer?.close} />
      <PagedList
        list={list}
        header={header}
        row={(page, index) => (
          <PageRow
            page={page}
            index={index}
            onOpen={() => void openProfile({ ...page, pageId: page.pageId ?? "" }, { envType: "PROFILE" })}
          />
        )}
      />
    </TavloSafeArea>
  );
}
