import type { TextKey } from "~/core/translations";

const rules: readonly [isBroken: (name: string) => boolean, message: TextKey][] = [
  [(name) => name === "", "* Required"],
  [(name) => !/^[a-zA-Z0-9]/.test(name), "Username Must start with: a-z, 0-9"],
  [(name) => name.length <= 2, "Username should be atleast 3 characters"],
  [(name) => name.length >= 16, "Username not be greater than 15 characters"],
  [
    (name) => !/^(?=.*[a-zA-Z0-9])[0-9a-zA-Z_]((?!\.\.)[a-zA-Z0-9._]){2,19}$/.test(name),
    "valid character is: a-z, 0-9 , _, .",
  ],
];

/** What is wrong with a user name, or null for a good one. */
export const validateUsername = (name: string): TextKey | null =>
  rules.find(([isBroken]) => isBroken(name))?.[1] ?? null;
