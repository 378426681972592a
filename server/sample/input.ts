import { type Call, refuse } from "./access";

export type Values = Record<string, unknown>;

/** The body of a request, which must be a JSON object. */
export async function body(context: Call): Promise<Values> {
  const json = await context.req.json().catch(() => null);
  if (typeof json !== "object" || json === null || Array.isArray(json))
    refuse(400, "The body must be an object.");
  return json;
}

export const form = (context: Call): Promise<FormData> =>
  context.req.formData().catch(() => refuse(400, "The body must be a form."));

export function textOf(values: Values, key: string): string {
  const value = values[key];
  return typeof value === "string" ? value : refuse(400, `"${key}" must be a text.`);
}

/** A text that must hold more than blanks. */
export const wordsOf = (values: Values, key: string): string =>
  textOf(values, key).trim() || refuse(400, `"${key}" is empty.`);

export function textsOf(values: Values, key: string): string[] {
  const value = values[key] ?? [];
  const isTexts = Array.isArray(value) && value.every((element) => typeof element === "string");
  return isTexts ? value : refuse(400, `"${key}" must be a list of texts.`);
}

/** A whole number from 0 to `most`. */
export function choiceOf(values: Values, key: string, most: number): number {
  const value = values[key] === "" ? Number.NaN : Number(values[key] ?? Number.NaN);
  return Number.isInteger(value) && value >= 0 && value <= most
    ? value
    : refuse(400, `"${key}" must be a number from 0 to ${most}.`);
}

/** Where the app saw what it acts on: "e" names the place, and "eo", where there is one, what the place is about. */
export function checkPlace(values: Values): void {
  textOf(values, "e");
  if (values.eo !== undefined && values.eo !== null) textOf(values, "eo");
}
