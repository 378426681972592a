/**
 * Puts right what was typed into a field, such as digits of another script, and gives the field's text. The caret stays
 * where the user types; it would jump to the end if React changed the text.
 */
export function correctTyped(
  field: HTMLInputElement | HTMLTextAreaElement,
  correct: (typed: string) => string,
): string {
  const { value, selectionStart } = field;
  const corrected = correct(value);
  if (corrected !== value) {
    const caret = correct(value.slice(0, selectionStart!)).length;
    field.value = corrected;
    field.setSelectionRange(caret, caret);
  }
  return corrected;
}
