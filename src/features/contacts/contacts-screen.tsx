import { useState } from "react";
import { ask } from "~/core/ask";
import { PagedList } from "~/core/paged-list";
import { showToast } from "~/core/toast";
import { mayContactsBeSent, sendContacts } from "~/data/people/contacts";
import { knownContacts, type ListedPage } from "~/data/people/follows";
import { canPickPeople, pickPeople } from "~/platform/address-book";
import { PillButton } from "~/ui/buttons/action-buttons";
import { useOwn } from "~/ui/hooks/use-notifier";
import { Screen } from "~/ui/navigation/screen";
import { PeopleList } from "~/ui/people/people-list";
import styles from "./contacts.module.css";
import { text } from "./texts";

/** People of the phone's address book who are on Tavlo. */
export function ContactsScreen() {
  const list = useOwn(() => new PagedList<ListedPage>(knownContacts()));
  const [isSending, setSending] = useState(false);
  const sync = async () => {
    if (!mayContactsBeSent()) return showToast(text("You can do this once every 48 hours."));
    const people = await pickPeople();
    if (!people) return showToast(text("Tavlo can’t open your contacts."));
    if (people.length === 0) return;
    const contacts = people.map(({ name, numbers }) => ({
      accountType: null,
      fullName: name,
      phone: numbers.map((value) => ({ label: null, value })),
    }));
    const outcome = await ask(setSending, sendContacts(contacts));
    if (!outcome.ok) return;
    showToast(text("Your contacts were checked."));
    void list.refresh();
  };
  return (
    <Screen title={text("Contacts")}>
      <div className={styles.sync}>
        {canPickPeople() ? (
          <>
            <p>{text("Choose contacts to see who is on Tavlo.")}</p>
            <PillButton filled busy={isSending} onClick={() => void sync()}>
              {text("Choose contacts")}
            </PillButton>
          </>
        ) : (
          <p>
            {text(
              "This browser can’t share your contacts. To find people you know, open Tavlo in Chrome on an Android phone.",
            )}
          </p>
        )}
      </div>
      <PeopleList list={list} empty={text("People you know will appear here.")} />
    </Screen>
  );
}
