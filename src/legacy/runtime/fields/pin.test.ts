/*
 * Replays typing, pasting, deleting and leaving on a PIN field, calling `maskPIN` after each step.
 * What one call leaves in the field, its `data-mask` and the companion is what the next compares
 * with, so the steps of a row build on each other.
 */
import { expect, it } from 'vitest';
import { loadRecord } from '../../testing/record';
import { maskPIN } from './pin';

/** What the customer does: types or pastes at a place, in place of as many characters, or leaves the field. */
type Step = readonly [text: string, at?: number, replaced?: number] | 'leave';

// In "corrected", deleting at 1 turns 1234 into 134, shown as xx4; the 9 typed at 1 makes 1934. In
// "open, left", leaving hides 123 even though masking isn't required, and the next digit shows
// beside the mask.
it.each<{ what: string; isRequired?: boolean; steps: readonly Step[]; shown: string; pin: string }>([
  { what: 'short', steps: [['1'], ['2'], ['3']], shown: '123', pin: '123' },
  { what: 'typed', steps: [['1'], ['2'], ['3'], ['4'], ['5']], shown: 'xxxx5', pin: '12345' },
  { what: 'left', steps: [['1234'], 'leave'], shown: 'xxxx', pin: '1234' },
  { what: 'deleted', steps: [['1234'], ['', 3, 1]], shown: 'xxx', pin: '123' },
  { what: 'emptied', steps: [['1234'], 'leave', ['', 0, 4]], shown: '', pin: '' },
  { what: 'corrected', steps: [['1234'], ['', 1, 1], ['9', 1]], shown: 'xxx4', pin: '1934' },
  { what: 'pasted over', steps: [['1234'], 'leave', ['56789', 0, 4]], shown: 'xxxx9', pin: '56789' },
  { what: 'no digit', steps: [['1234'], ['a']], shown: 'xxx4', pin: '1234' },
  { what: 'open', isRequired: false, steps: [['1234']], shown: '1234', pin: '1234' },
  { what: 'open, left', isRequired: false, steps: [['123'], 'leave', ['4']], shown: 'xxx4', pin: '1234' },
])('keeps the digits that were entered: $what', ({ isRequired = true, steps, shown, pin }) => {
  loadRecord({ globalMasking: { maskingChar: 'x', isRequired } });
  document.body.innerHTML =
    '<input id="PIN" minlength="4" maxlength="6" /><input type="hidden" id="clear" />';
  const field = document.querySelector<HTMLInputElement>('#PIN')!;
  for (const step of steps) {
    if (step !== 'leave') {
      const [text, at = field.value.length, replaced = 0] = step;
      field.setRangeText(text, at, at + replaced);
      // `maskPIN` takes the caret for the end of the new text, and `setRangeText` alone doesn't
      // promise to put it there.
      field.setSelectionRange(at + text.length, at + text.length);
    }
    maskPIN('PIN', 'clear', step === 'leave' ? 'blur' : 'input');
  }
  expect(field.value).toBe(shown);
  expect(document.querySelector<HTMLInputElement>('#clear')?.value).toBe(pin);
});
