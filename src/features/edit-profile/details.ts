import type { ProfileStatics } from "~/data/people/profile";

/** What the user writes about the own page. */
export interface Details {
  title: string;
  tel: string;
  email: string;
  address: string;
  info: string;
}

export const detailsOf = ({ title, mobileNumber, email, address, info }: ProfileStatics): Details => ({
  title: title ?? "",
  tel: mobileNumber ?? "",
  email: email ?? "",
  address: address ?? "",
  info: info ?? "",
});

const rules: Partial<Record<keyof Details, RegExp>> = {
  tel: /^[1-9]\d{0,9}$/,
  // What follows the beginning of a domain is left to the server.
  email: /^[\w.!#$%&'*+\-/=?^`{|}~]+@[a-zA-Z\d-]+\.[a-zA-Z]/,
};

/** Any of them may be empty. */
export const isRight = (name: keyof Details, value: string): boolean =>
  value === "" || (rules[name]?.test(value) ?? true);
