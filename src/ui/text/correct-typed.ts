import { characterCount, firstCharacters } from "~/core/characters";

type Field = HTMLInputElement | HTMLTextAreaElement;

/** The caret stays where the user types; it would jump to the end if React changed the text. */
function put(field: Field, text: string, caret: number): string {
  if (text !== field.value) {
    field.value = text;
    field.setSelectionRange(caret, caret);
  }
  return text;
}

/** Puts right what was typed into a field, such as digits of another script, and gives the field's text. */
export const correctTyped = (field: Field, correct: (typed: string) => string): string =>
  put(field, correct(field.value), correct(field.value.slice(0, field.selectionStart!)).length);

/**
 * Keeps of what was typed or pasted as much as there is room for, wherever that is, and gives the field's text. What was
 * longer before doesn't grow, and isn't cut.
 */
export function cutTyped(field: Field, before: string, longest: number): string {
  const { value } = field;
  let rest = value.slice(field.selectionStart!);
  // While a keyboard composes a word, the caret may stand before or within it.
  while (!before.endsWith(rest)) rest = rest.slice(1);
  const room = Math.max(longest, characterCount(before)) - characterCount(rest);
  const kept = firstCharacters(value.slice(0, value.length - rest.length), room);
  return put(field, kept + rest, kept.length);
}
