/*
 * Sends `input` events through real boxes and reads what the document's listener leaves in them.
 */
import { expect, it } from 'vitest';
import { takeOwnDigits } from './own-digits';

it.each([
  { inputMode: 'numeric', typed: '٠١٢۳４5', kept: '012345' },
  { inputMode: 'decimal', typed: '١٢٫٥٠', kept: '12.50' },
  { inputMode: 'text', typed: '١٢', kept: '١٢' },
])('finds $kept in a box for $inputMode', ({ inputMode, typed, kept }) => {
  // Called again for each row, this adds no second listener: `mend` is the same function with the
  // same capture flag.
  takeOwnDigits();
  const box = document.body.appendChild(document.createElement('input'));
  Object.assign(box, { inputMode, value: typed });
  box.dispatchEvent(new Event('input', { bubbles: true }));
  expect(box.value).toBe(kept);
  box.remove();
});
