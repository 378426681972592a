import { expect, test } from "vitest";
import { countryByCallingCode, isMobileNumber } from "./countries";
import { validateUsername } from "./user-name";

test.each([
  ["+989123456789", true],
  ["+98912345678", false],
  ["+9891234567890", false],
  ["+980123456789", false],
  ["+4915112345678", true],
  ["+49", false],
  ["+998901234567", true],
])("%s as a mobile number: %s", (number, isOne) => {
  expect(isMobileNumber(number)).toBe(isOne);
});

test.each([
  ["+98", "IR"],
  ["+1", "US"],
  ["+44", "GB"],
  ["+7", "RU"],
  ["+999", "IR"],
])("the country of %s is %s", (callingCode, code) => {
  expect(countryByCallingCode(callingCode).code).toBe(code);
});

test.each([
  ["", "* Required"],
  ["_abc", "Username Must start with: a-z, 0-9"],
  ["ab", "Username should be atleast 3 characters"],
  ["abcdefghijklmnop", "Username not be greater than 15 characters"],
  ["a..b", "valid character is: a-z, 0-9 , _, ."],
  ["ab-c", "valid character is: a-z, 0-9 , _, ."],
  ["abc d", "valid character is: a-z, 0-9 , _, ."],
  ["abcdefghijklmno", null],
  ["1abc", null],
  ["a.b.c", null],
  ["Abc_1", null],
  ["abc.", null],
])('the user name "%s": %s', (name, message) => {
  expect(validateUsername(name)).toBe(message);
});
