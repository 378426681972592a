import { type SearchKind, searchHistory } from "~/data/search/search-history";
import { TypeAheadField } from "~/ui/text/type-ahead-field";
import { suggest, termOf } from "./suggest";
import { text } from "./texts";

interface SearchFieldProps {
  kind: SearchKind;
  typed: string;
  onTyped: (typed: string) => void;
  onSearch: (term: string) => void;
}

/** The field that searches begin in. Before anything is typed it offers the last ones. */
export function SearchField({ kind, typed, onTyped, onSearch }: SearchFieldProps) {
  const find = (typed: string) => {
    const term = typed.trim();
    searchHistory.add(kind, term);
    onTyped(term);
    onSearch(term);
  };
  return (
    <TypeAheadField
      value={typed}
      placeholder={text("Search")}
      suggest={(typed) => suggest(kind, typed)}
      input={{ enterKeyHint: "search" }}
      onChange={onTyped}
      onSelected={(suggestion) => find(termOf(kind, suggestion))}
      onRemove={(term) => searchHistory.remove(kind, term)}
      onSubmit={() => find(typed)}
    />
  );
}
