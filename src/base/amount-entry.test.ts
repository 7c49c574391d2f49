import { expect, it } from 'vitest';
import { typeAmount } from './amount-entry';

const western = { thousands: ',', decimal: '.', decimals: 2 };
const continental = { thousands: '.', decimal: ',', decimals: 2 };
const spaced = { ...continental, thousands: ' ' };
const fixed = { ...western, isFixed: true };
const moving = { ...western, isMoving: true };

/** "|" is the caret, "<" the key that deletes. */
function type(start: string, keys: string, signs: typeof western): string {
  const box = document.createElement('input');
  const caret = start.indexOf('|');
  box.value = start.replace('|', '');
  box.setSelectionRange(caret, caret);
  for (const key of keys) {
    const before = box.value;
    const place = box.selectionStart ?? 0;
    const kept = key === '<' ? place - 1 : place;
    const typed = key === '<' ? '' : key;
    box.value = box.value.slice(0, kept) + typed + box.value.slice(place);
    box.setSelectionRange(kept + typed.length, kept + typed.length);
    const inputType = typed ? 'insertText' : 'deleteContentBackward';
    typeAmount(box, new InputEvent('input', { inputType, data: typed }), before, signs);
  }
  const end = box.selectionStart ?? 0;
  return `${box.value.slice(0, end)}|${box.value.slice(end)}`;
}

it.each([
  ['|', '01234567.891', western, '1,234,567.89|'],
  ['|', '.5', western, '0.5|'],
  ['|', '12a.50', { ...western, decimals: 0 }, '12.|'],
  ['|', '1,250', { ...western, decimals: 0 }, '1,250|'],
  // The phone's keyboard has only the other market's sign.
  ['|', '1234.5', continental, '1.234,5|'],
  ['|', '1234,5', continental, '1.234,5|'],
  ['|', '12,50', western, '12.50|'],
  // It may also be that for thousands, typed along.
  ['|', '1,234,567.50', western, '1,234,567.50|'],
  ['|', '1.234,50', continental, '1.234,50|'],
  ['|', '1234.567', western, '1,234.56|'],
  ['1|,234.50', '9', western, '19|,234.50'],
  ['1|,234.50', '<', western, '|234.50'],
  ['12,345|', '<<<', western, '12|'],
  // Digits come in from the right.
  ['|', '531245', fixed, '5,312.45|'],
  ['|', '100.50', fixed, '100.50|'],
  ['0.00|', '5', fixed, '0.05|'],
  ['0.53|', '<', fixed, '0.5|'],
  ['0.5|', '<', fixed, '|'],
  ['5,3|12.45', '<', fixed, '5|12.45'],
  ['12.|34', '<', fixed, '12.|34'],
  ['1,000|', '0', fixed, '10,000.00|'],
  ['|', '1234', { ...fixed, decimals: 0 }, '1,234|'],
  // Once the decimal sign is there, each digit moves it.
  ['|', '1234', moving, '1,234|'],
  ['|', '20.50', moving, '20.50|'],
  ['12.34|', '5', moving, '123.45|'],
  ['12.34|', '<', moving, '1.23|'],
  ['0.12|', '<<', moving, '0|'],
])('takes %j and the keys %j', (start, keys, signs, result) => {
  expect(type(start, keys, signs)).toBe(result);
});

it.each([
  ['12.50', spaced, '12,50'],
  ['1,234.50', spaced, '1 234,50'],
  ['12,50', western, '12.50'],
  ['1.234,50', western, '1,234.50'],
  ['1.234', continental, '1.234'],
  ['12.500', western, '12.50'],
  ['1.234', spaced, 'as before'],
  ['12.345', western, 'as before'],
  ['12.50', { ...western, decimals: 0 }, 'as before'],
  ['1.200,00', { ...western, decimals: 0 }, '1,200'],
  ['-5', western, 'as before'],
  ['12abc3', western, 'as before'],
])('keeps the value of a pasted %j, or refuses it', (text, signs, result) => {
  const box = document.createElement('input');
  box.value = text;
  typeAmount(box, new InputEvent('input', { inputType: 'insertFromPaste' }), 'as before', signs);
  expect(box.value).toBe(result);
});
