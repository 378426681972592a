import IconSearch from "@tabler/icons-react/icons/IconSearch";
import { PagedList } from "~/core/paged-list";
import { chatPartners } from "~/data/people/contacts";
import type { Page } from "~/data/people/page";
import { IconButton } from "~/ui/buttons/icon-button";
import { useOwn } from "~/ui/hooks/use-notifier";
import { Screen } from "~/ui/navigation/screen";
import { go, type Screens } from "~/ui/navigation/screens";
import { text } from "../texts";
import { Partners } from "./partners";
import { useLeadOn } from "./use-lead-on";

/** People to write to. What another app has handed over goes to whom the user chooses. */
export function NewChatScreen({ shared }: Screens["newChat"]) {
  const list = useOwn(() => new PagedList<Page>(chatPartners.all()));
  const leadOn = useLeadOn();
  return (
    <Screen
      title={text(shared ? "Send to" : "New chat")}
      actions={
        <IconButton name={text("Search")} onClick={() => void leadOn(go("findPeople", { shared }))}>
          <IconSearch size={24} />
        </IconButton>
      }
    >
      <Partners list={list} shared={shared} empty={text("People you can write to will appear here.")} />
    </Screen>
  );
}
