/*
 * Checks the rules for a transfer's extra fields, the reference found in a payee's notes, the
 * warning of a fee and the usual speed. One set of rules serves the field tests, with a variant
 * for a bank that asks for no reference.
 */
import { expect, it } from 'vitest';
import { isPaymentPriotyAlertApplicable, usualWay } from './destinations';
import {
  type Answers,
  type FieldId,
  getAdditionalFieldValueFromRemark,
  isValid,
  transferFields,
} from './fields';

const rules = {
  fields: { cardNumber: '^\\d{16}$', nationalID: '^\\d{6}$', bankCode: '^\\d*$', additionalField: '^\\d+$' },
  additionalField: { least: 3, most: 10 },
  messages: { PT5: '^[a-z ]*$' },
};

// An empty bankCode is valid because its pattern matches nothing as well; an empty nationalID
// fails on its six digits. An empty taxId fails for want of a pattern that would allow it. Spaces
// are dropped before matching, within a card number too.
it.each<[FieldId, Answers, boolean]>([
  ['nationalID', { nationalID: '123456 ' }, true],
  ['nationalID', { nationalID: '12345' }, false],
  ['nationalID', {}, false],
  ['bankCode', {}, true],
  ['taxId', {}, false],
  ['cardNumber', { cardNumber: '4111 1111 1111 1111' }, true],
  ['remarks', { remarks: ' ' }, true],
  ['remarks', { remarks: 'rent' }, true],
  ['remarks', { remarks: 'r€nt' }, false],
  // The market has no pattern for it.
  ['taxId', { taxId: 'x' }, true],
])('of %s, %o is valid: %s', (id, answers, expected) => {
  expect(isValid(id, answers, 'PT5', rules)).toBe(expected);
});

// What follows the first hyphen is cut to ten characters and then checked: 12 is shorter than the
// least of three, so nothing is taken. Notes without a hyphen have no such part.
it.each([
  ['Mira-1234-Lund', '1234'],
  ['Mira-1234', '1234'],
  ['Mira-123456789012', '1234567890'],
  ['Mira-12-Lund', ''],
  ['Mira-', ''],
  ['1234', ''],
  [undefined, ''],
])('takes from the notes "%s" the reference "%s"', (notes, reference) => {
  expect(getAdditionalFieldValueFromRemark(notes, rules)).toBe(reference);
});

it('asks for a reference only where the bank of the payee does', () => {
  expect(transferFields('PT5', rules)).toContain('additionalField');
  const others = { ...rules, additionalField: {} };
  expect(transferFields('PT5', others)).not.toContain('additionalField');
  expect(getAdditionalFieldValueFromRemark('Rent - 12 - May', others)).toBe('');
});

// USD by C02 gives no warning for a saved payee, but does for a new one, even when the transfer is
// not for today.
it.each([
  ['PT2', 'HKD', 'C02', true, true],
  ['PT2', 'HKD', 'CHATS', true, true],
  ['PT2', 'HKD', 'C01', true, false],
  ['PT2', 'USD', 'C02', true, false],
  ['PT2', 'HKD', 'C02', false, false],
  ['PT1', 'HKD', 'CHATS', true, false],
  ['PT2', 'USD', 'C02', false, true, 'Ira Holm'],
] as const)(
  'warns of the fee: %s in %s by %s, today: %s, is %s',
  (flow, currency, way, isInstant, expected, payeeName?: string) => {
    const newPayee = payeeName ? { payeeName, accountNumber: '' } : undefined;
    expect(isPaymentPriotyAlertApplicable({ flow, currency, newPayee }, way, isInstant)).toBe(expected);
  },
);

// Codes are compared in one spelling, so 'co1' counts as C01, but it comes back as the bank wrote
// it. With C02 alone the customer has to choose; with no list at all, C01 is taken.
it.each<[readonly string[], string | undefined]>([
  [['C01', 'C02'], 'C01'],
  [['C02', 'co1'], 'co1'],
  [['C02'], undefined],
  [[], 'C01'],
])('takes of the speeds %o as the usual one %s', (ways, expected) => {
  const priorities = ways.map((paymentPriority) => ({ paymentPriority }));
  expect(usualWay({ priorities })).toBe(expected);
});
