import type { PagedList } from "~/core/paged-list";
import type { Page } from "~/data/people/page";
import { RowList } from "~/ui/lists/list-view";
import { PageRow } from "~/ui/lists/page-row";
import { writeTo } from "~/ui/people/write-to";
import { useLeadOn } from "./use-lead-on";

interface PartnersProps {
  list: PagedList<Page>;
  /** What whoever is chosen gets. */
  shared?: string | File;
  empty: string;
}

/** People of whom one is chosen to write to. */
export function Partners({ list, shared, empty }: PartnersProps) {
  const leadOn = useLeadOn();
  return (
    <RowList
      list={list}
      empty={empty}
      row={(page, index) => (
        <PageRow page={page} index={index} onOpen={() => void leadOn(writeTo(page, shared))} />
      )}
    />
  );
}
