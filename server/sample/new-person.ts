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
function inviteCodeOf(name: string): string {
  let number = 7;
  for (const character of name) number = (number * 31 + character.codePointAt(0)!) % 36 ** 5;
  return number.toString(36).toUpperCase().padStart(5, "0");
}
