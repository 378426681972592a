import { expect, test } from "vitest";
import { countryByCallingCode, isMobileNumber } from "./countries";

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
