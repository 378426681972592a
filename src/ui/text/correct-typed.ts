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

/** Keeps of what was typed or pasted as much as there is room for, wherever that is, and gives the field's text. */
export function cutTyped(field: Field, longest: number): string {
  const rest = field.value.slice(field.selectionStart!);
  const typed = field.value.slice(0, field.selectionStart!);
  const kept = firstCharacters(typed, longest - characterCount(rest));
  return put(field, kept + rest, kept.length);
}
