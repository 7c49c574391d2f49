// @vitest-environment node
import { expect, it } from 'vitest';
import { amount, anything, maybe, number, text } from '#bank/fields';
import type { ServiceRow } from '#bank/rows';
import { checkRequest, cutCode, cutData } from './rows';

/**
 * The row names no method, so only POST passes. A name ending in "*" stands for every name with
 * that start, and the one shape in a list holds for each entry.
 */
const row: ServiceRow = {
  uri: ['orderId'],
  query: { locale: maybe(text) },
  body: { lines: [{ amount }], 'note_*': text },
  reply: { orders: [{ price: amount, days: number, more: anything }], 'hint_*': text },
  refuses: ['CLOSED'],
};

it('hears what the row names', () => {
  const named = {
    method: 'POST',
    uri: ['7'],
    query: new URLSearchParams('locale=en'),
    body: { lines: [{ amount: 5 }], note_en: '' },
  };
  expect(() => checkRequest(row, named)).not.toThrow();
  const strange = {
    method: 'POST',
    uri: ['7', '8'],
    query: new URLSearchParams('lang=en'),
    body: { lines: [{ amout: 5 }] },
  };
  // The order is fixed: address parts beyond those named, then query, then body, where "[]" stands
  // for an entry of a list.
  expect(() => checkRequest(row, strange)).toThrow("The bank doesn't know 8, lang, lines[].amout.");
});

it('says what the row names, writes amounts with commas and numbers as texts', () => {
  // The secret is dropped inside a list entry too, while "more" passes whole.
  const orders = [{ price: '-1234567.50', days: 3, more: { any: 1 }, secret: 1 }];
  expect(cutData(row, { orders, hint_en: 'a', other: 1 })).toEqual({
    orders: [{ price: '-1,234,567.50', days: '3', more: { any: 1 } }],
    hint_en: 'a',
  });
  expect([cutCode(row, 'CLOSED'), cutCode(row, 'TIRED')]).toEqual(['CLOSED', undefined]);
});
