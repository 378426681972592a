/** What browsers hand over of somebody that the user has picked. */
interface Picked {
  name?: readonly string[];
  tel?: readonly string[];
}

interface AddressBook {
  select(properties: readonly string[], options: { multiple: boolean }): Promise<readonly Picked[]>;
}

/** A person of the phone's address book with their numbers, as they are written there. */
interface PickedPerson {
  name: string | null;
  numbers: readonly string[];
}

const addressBook = (): AddressBook | undefined => (navigator as { contacts?: AddressBook }).contacts;

/** No browser reads the whole address book, and only some let the user pick people of it. */
export const canPickPeople = (): boolean => Boolean(addressBook()?.select);

/** Lets the user pick people, after a tap. None where they turn away; null where the phone refuses. */
export async function pickPeople(): Promise<readonly PickedPerson[] | null> {
  try {
    const picked = await addressBook()!.select(["name", "tel"], { multiple: true });
    return picked.map(({ name, tel }) => ({ name: name?.[0] ?? null, numbers: tel ?? [] }));
  } catch {
    return null;
  }
}
