import { whole } from "./chance";
import { type Person, rewards } from "./world";

/** An account with what is given, and otherwise as a fresh one is. */
export const newPerson = (known: Partial<Person> & Pick<Person, "name" | "mobile">): Person => ({
  title: "",
  info: "",
  email: "",
  address: "",
  phone: "",
  language: "fa",
  avatar: null,
  isPublic: true,
  privacyChangedAt: 0,
  otherFollowers: 0,
  source: null,
  originalFollowers: null,
  inviteCode: inviteCodeOf(known.name),
  invitedWith: null,
  points: Object.fromEntries(rewards.map((act) => [act, { weekly: 0, total: 0 }])) as Person["points"],
  wheelTurn: null,
  contacts: [],
  ...known,
});

/** Five letters and digits, the same for a name every time. */
const inviteCodeOf = (name: string): string =>
  whole(0, 36 ** 5 - 1, name, "invites")
    .toString(36)
    .toUpperCase()
    .padStart(5, "0");
