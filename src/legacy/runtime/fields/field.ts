import { elementWithId } from '../../toolkit/elements';

export type TextField = HTMLInputElement | HTMLTextAreaElement;

export const fieldWithId = (id: string): TextField | undefined =>
  elementWithId(id, HTMLInputElement) ?? elementWithId(id, HTMLTextAreaElement);

/** The field that an event happened to, wherever it is heard. */
export function fieldOf({ target }: Event): TextField | undefined {
  return target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement ? target : undefined;
}

/**
 * Shows something else than what the field stands for, such as a card number with all but its last digits hidden. The
 * clear text stays with the field, where forms take it from, and goes into its companion, a hidden field.
 */
export function cover(field: TextField, clear: string, shown: string, companionId = ''): void {
  write(companionId, clear);
  field.dataset['companion'] = companionId;
  uncover(field, shown);
  if (shown !== clear) Object.assign(field.dataset, { unmask: clear, mask: shown });
}

/** Shows the clear text again: the field stands for what is in it from here on. */
export function uncover(field: TextField, clear: string): void {
  field.value = clear;
  // Large letters need more lines than the field has: `enlarged.css` writes them beside it.
  if (field.matches('[data-picker]')) field.parentElement?.setAttribute('data-picked', clear);
  delete field.dataset['unmask'];
  delete field.dataset['mask'];
}

/** Writes anew what shows, for who has just come. By the keyboard he finds all of it selected, and types over it. */
export function rewriteEntered(field: TextField, rewrite: () => void): void {
  const isSelected = field.selectionStart === 0 && field.selectionEnd === field.value.length;
  rewrite();
  if (isSelected) field.select();
}

/** What the field stands for. */
export const clearText = ({ value, dataset }: TextField): string =>
  value === dataset['mask'] ? (dataset['unmask'] ?? value) : value;

/** What the field with this id stands for; empty if it isn't there. */
export function textIn(fieldId: string): string {
  const field = fieldWithId(fieldId);
  return field ? clearText(field) : '';
}

/** Empties the field, and its companion with it. */
export function clearField(field: TextField): void {
  write(field.dataset['companion'] ?? '', '');
  uncover(field, '');
}

/** Empties all that was typed or put into the fields of this part of the page, hidden ones too. */
export function emptyAll(part: Element): void {
  const fields = 'textarea, input:not([type=radio], [type=checkbox])';
  part.querySelectorAll<TextField>(fields).forEach(clearField);
}

function write(id: string, value: string): void {
  const field = fieldWithId(id);
  if (field) field.value = value;
}
