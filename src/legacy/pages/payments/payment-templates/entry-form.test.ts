/*
 * Checks where `chargeFields` gets the amount of a charge: the form's own value wins over the
 * list's, and a form without the field gets one.
 */
import { expect, it } from 'vitest';
import { loadRecord } from '#legacy/testing/record';
import type { Charge } from './road';

const AMOUNT = { fieldKey: 'AMOUNT' };
const tax = { fieldKey: 'KPP' };

it.each([
  [
    'what the list has said, where the form is empty',
    { amount: '750.00' },
    [tax, AMOUNT],
    ['KPP', 'AMOUNT 750.00'],
  ],
  [
    'what the form says itself',
    { amount: '750.00' },
    [{ ...AMOUNT, fieldValue: '375.00' }],
    ['AMOUNT 375.00'],
  ],
  ['an amount to enter, where nobody has named one', {}, [], ['AMOUNT']],
])('pays a charge by %s', async (_, known, described, expected) => {
  loadRecord();
  // Imported here because an import at the top would run before `loadRecord`.
  const { chargeFields } = await import('./entry-form');
  const { describedIn } = await import('#legacy/runtime/forms/described-fields');
  const charge = { ordinanceNumber: '1881', ...known } as object as Charge;
  const fields = chargeFields(charge, describedIn(described));
  // Each field becomes its key and value in one text; without a value only the key is left, as in
  // "AMOUNT".
  expect(fields.map(({ fieldKey, fieldValue }) => [fieldKey, fieldValue].filter(Boolean).join(' '))).toEqual(
    expected,
  );
});
