/*
 * Drives `typeAmount` as a browser would: the box's text changes first, then the event is handed
 * over with the text from before. Single keys go through `type`, which marks the caret in its
 * result. Several digits at once and pastes call `typeAmount` directly, and there only the value
 * is compared.
 */
import { expect, it } from 'vitest';
import { type AmountEntry, typeAmount } from './amount-entry';
import { moneyFormat } from './money';

/**
 * The market gives the signs, the case the number of decimals: with `Infinity`, `0,4865` stays
 * uncut.
 */
const entry = (country: string, decimals = 2): AmountEntry => ({ ...moneyFormat(country), decimals });
const [western, continental, spaced] = [entry('HK'), entry('ID'), entry('RU')];
const moving = { ...western, isMoving: true };
const ungrouped = { ...western, isGrouped: false };

/** "|" is the caret, "<" the key that deletes. */
function type(start: string, keys: string, signs: AmountEntry): string {
  const box = document.createElement('input');
  const caret = start.indexOf('|');
  box.value = start.replace('|', '');
  box.setSelectionRange(caret, caret);
  // One box has to serve all keys, as `typeAmount` remembers a doubtful sign by box: in `1,234`
  // the comma is a decimal sign until the third digit behind it settles that it stands for
  // thousands.
  for (const key of keys) {
    const before = box.value;
    const place = box.selectionStart ?? 0;
    // `<` needs a character before the caret: at 0, `kept` would be -1 and `slice` would count
    // from the end.
    const kept = key === '<' ? place - 1 : place;
    const typed = key === '<' ? '' : key;
    box.value = box.value.slice(0, kept) + typed + box.value.slice(place);
    // Setting the value moves the caret, so it is put behind the key again: `typeAmount` takes
    // what follows it as the digits to stay in front of.
    box.setSelectionRange(kept + typed.length, kept + typed.length);
    const inputType = typed ? 'insertText' : 'deleteContentBackward';
    typeAmount(box, new InputEvent('input', { inputType, data: typed }), before, signs);
  }
  const end = box.selectionStart ?? 0;
  return `${box.value.slice(0, end)}|${box.value.slice(end)}`;
}

// With a moving sign, `12.34` and `5` first read `12.345`; the digits `12345` are split before the
// last two, which gives `123.45`. Deleting twice from `0.12` leaves `0.01`, then zeros alone, and
// so `0`.
it.each([
  ['|', '01234567.891', western, '1,234,567.89|'],
  ['|', '.5', western, '0.5|'],
  ['|', '12a.50', entry('HK', 0), '12.|'],
  ['1|,234.50', '9', western, '19|,234.50'],
  ['1|,234.50', '<', western, '|234.50'],
  ['12,345|', '<<<', western, '12|'],
  // The phone's keyboard may have only the other sign. What doesn't fit behind it is dropped.
  ['|', '12.505', spaced, '12,50|'],
  ['|', '500.00', entry('RU', 0), '500,|'],
  ['|', '50000.00', entry('ID', 0), '50.000,|'],
  ['|', '1234.5', continental, '1.234,5|'],
  ['|', '12,50', western, '12.50|'],
  ['|', '12,50', entry('HK', 0), '12.|'],
  ['|', '0,486', entry('HK', 3), '0.486|'],
  ['|', '0,4865', entry('RU', Infinity), '0,4865|'],
  // Where the market writes its thousands with it, it may also be typed for them.
  ['|', '1,234,567.50', western, '1,234,567.50|'],
  ['|', '1.234,50', continental, '1.234,50|'],
  ['|', '1,234.505', entry('HK', 3), '1,234.505|'],
  ['|', '1,2<234', western, '1,234|'],
  ['|', '0,00.5', western, '0.5|'],
  ['|', '1,250', entry('HK', 0), '1,250|'],
  ['|', '1,234.50', ungrouped, '1234.50|'],
  // Once the decimal sign is there, each digit moves it.
  ['|', '1234', moving, '1,234|'],
  ['|', '20.50', moving, '20.50|'],
  ['12.34|', '5', moving, '123.45|'],
  ['12.34|', '<', moving, '1.23|'],
  ['0.12|', '<<', moving, '0|'],
])('takes %j and the keys %j', (start, keys, signs, result) => {
  expect(type(start, keys, signs)).toBe(result);
});

// Two characters are no single key for `keyOf`, so this goes the way of a paste. As only digits
// were added, the separators are dropped first: `1,00000` is read as `100000`, not refused.
it.each([
  ['1,000', '00', western, '100,000'],
  ['1.000', '00', continental, '100.000'],
  ['12.5', '00', western, '12.50'],
])('takes %j and then %j at once, as from a key for two zeros', (before, data, signs, result) => {
  const box = document.createElement('input');
  box.value = before + data;
  typeAmount(box, new InputEvent('input', { inputType: 'insertText', data }), before, signs);
  expect(box.value).toBe(result);
});

// Decimals beyond the limit pass only as zeros: `12.500` becomes `12.50`, while `12.345` would
// lose value and is refused.
it.each([
  ['12.50', spaced, '12,50'],
  ['1,234.50', spaced, '1\u00a0234,50'],
  ['12,50', western, '12.50'],
  ['1.234,50', western, '1,234.50'],
  ['1.234,50', ungrouped, '1234.50'],
  ['1.234', continental, '1.234'],
  ['12.500', western, '12.50'],
  ['1.234', spaced, 'as before'],
  ['12.345', western, 'as before'],
  ['12.345', entry('HK', 3), '12.345'],
  ['12.50', entry('HK', 0), 'as before'],
  ['1.200,00', entry('HK', 0), '1,200'],
  ['-5', western, 'as before'],
  ['12abc3', western, 'as before'],
])('keeps the value of a pasted %j, or refuses it', (text, signs, result) => {
  const box = document.createElement('input');
  box.value = text;
  typeAmount(box, new InputEvent('input', { inputType: 'insertFromPaste' }), 'as before', signs);
  expect(box.value).toBe(result);
});
