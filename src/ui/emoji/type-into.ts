import { lastCharacter } from "~/core/characters";

type Field = HTMLInputElement | HTMLTextAreaElement;

function replace(field: Field, text: string, start: number): void {
  field.setRangeText(text, start, field.selectionEnd!, "end");
  field.dispatchEvent(new InputEvent("input", { bubbles: true }));
}

/** Puts a text where the field's cursor is, as if it had been typed there. */
export const typeInto = (field: Field, text: string): void => replace(field, text, field.selectionStart!);

/** Does what the backspace key does. */
export function eraseIn(field: Field): void {
  const { selectionStart, selectionEnd, value } = field;
  const isRange = selectionStart !== selectionEnd;
  const before = lastCharacter(value.slice(0, selectionStart!));
  replace(field, "", selectionStart! - (isRange ? 0 : before.length));
}
