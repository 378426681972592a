import { useContext, useState } from "react";
import { chatPartners } from "~/data/people/contacts";
import type { Page } from "~/data/people/page";
import { search } from "~/data/search/search";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { Finding } from "~/ui/lists/finding";
import { LayerContext } from "~/ui/navigation/navigation";
import { SafeArea } from "~/ui/navigation/safe-area";
import type { Screens } from "~/ui/navigation/screens";
import { SearchBar } from "~/ui/navigation/search-bar";
import { TypeAheadField } from "~/ui/text/type-ahead-field";
import { text } from "../texts";
import { Partners } from "./partners";

async function suggest(typed: string): Promise<readonly string[]> {
  const found = typed.trim() ? await search.suggestNames(typed) : null;
  return found?.ok ? [...new Set(found.value)] : [];
}

/** Finds anybody by name, to write to. */
export function FindPeopleScreen({ shared }: Screens["findPeople"]) {
  const layer = useContext(LayerContext);
  const finding = useOwn(() => new Finding<string, Page>(chatPartners.found));
  const { list } = useNotifier(finding.state);
  const [typed, setTyped] = useState("");
  const find = (name: string) => {
    setTyped(name);
    if (name.trim()) finding.keepUpWith(name.trim());
  };
  return (
    <SafeArea>
      <SearchBar onBack={() => layer?.close()}>
        <TypeAheadField
          value={typed}
          placeholder={text("Search")}
          suggest={suggest}
          input={{ autoFocus: true, enterKeyHint: "search" }}
          onChange={setTyped}
          onSelected={(suggestion) => find(suggestion.split("@")[0]!)}
          onSubmit={() => find(typed)}
        />
      </SearchBar>
      {list && (
        <Partners
          key={finding.state.deliveries}
          list={list}
          shared={shared}
          empty={text("No users found.")}
        />
      )}
    </SafeArea>
  );
}
