/*
 * Puts a titled screen around a paged list of people, whatever the source they are loaded from.
 */
import type { ReactNode } from "react";
import { type ListSource, PagedList } from "~/core/paged-list";
import type { Page } from "~/data/people/page";
import { useOwn } from "~/ui/hooks/use-notifier";
import { Screen } from "~/ui/navigation/screen";
import { PeopleList } from "~/ui/people/people-list";

interface PeopleOfPostProps<Listed> {
  title: string;
  /**
   * Says where the list begins and how its pages are loaded.
   */
  source: ListSource<Listed>;
  header?: ReactNode;
}

/** The pages that have done something with a post. */
export function PeopleOfPost<Listed extends Page>({ title, source, header }: PeopleOfPostProps<Listed>) {
  // Handed over as a function, because a list created right here would be a new one with every
  // drawing.
  const list = useOwn(() => new PagedList(source));
  return (
    <Screen title={title}>
      <PeopleList list={list} header={header} />
    </Screen>
  );
}
