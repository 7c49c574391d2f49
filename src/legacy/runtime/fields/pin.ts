import { KT } from '../../record/record';
import { cover, fieldWithId, type TextField } from './field';

/**
 * Hides a PIN while it is typed, but for the last digit, and all of it when the field is left ("blur"). To be called
 * at every input: the companion then always holds the digits that the customer has entered.
 */
export function maskPIN(fieldId: string, companionId: string, eventType: string): string {
  const field = fieldWithId(fieldId);
  if (!field) return '';
  const known = fieldWithId(companionId)?.value ?? '';
  const before = field.dataset['mask'] ?? known;
  const { caret, repeat } = changeOf(field, before);
  const text = repeat(before);

  const { maskingChar, isRequired } = KT.globalMasking() ?? { maskingChar: '*', isRequired: true };
  const isLong = field.minLength > 0 && text.length >= field.minLength;
  const hidden = eventType === 'blur' ? text.length : isRequired && isLong ? text.length - 1 : 0;
  const shown = maskingChar.repeat(hidden) + text.slice(hidden);
  cover(field, repeat(known), shown, companionId);
  // Whoever corrects a digit in the middle goes on there.
  if (caret < shown.length && field === document.activeElement) field.setSelectionRange(caret, caret);
  return shown;
}

/** What the customer has just done to the field, to be repeated on the digits behind what it showed before. */
function changeOf({ value, selectionStart }: TextField, before: string) {
  const end = selectionStart ?? value.length;
  // All that follows the caret is as it was.
  const keptFrom = before.length - (value.length - end);
  let start = 0;
  while (start < Math.min(end, keptFrom) && value[start] === before[start]) start++;
  const digits = value.slice(start, end).replace(/\D/g, '');
  return {
    caret: start + digits.length,
    repeat: (text: string) => text.slice(0, start) + digits + text.slice(Math.max(start, keptFrom)),
  };
}
