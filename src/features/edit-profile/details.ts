import type { Details } from "~/data/people/own-page";

const rules: Partial<Record<keyof Details, RegExp>> = {
  mobileNumber: /^[1-9]\d{0,9}$/,
  // What follows the beginning of a domain is left to the server.
  email: /^[\w.!#$%&'*+\-/=?^`{|}~]+@[a-zA-Z\d-]+\.[a-zA-Z]/,
};

/** Any of them may be empty. */
export const isRight = (name: keyof Details, value: string): boolean =>
  value === "" || (rules[name]?.test(value) ?? true);
