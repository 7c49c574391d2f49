/*
 * Checks the pure functions behind the journal, with no screen and no bank: how transactions are
 * grouped and summed, how a conversion is told, and how a chosen card turns into a query. The
 * cases share one purchase of 100 roubles, which they vary by spreading it.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import type { CardTransaction, Conversion } from '#business/cards/records';
import { type ConversionRule, processFilterParams, resultOf, sectionsOf } from './journal';
import content from './texts/card-transactions.en.json';

const purchase: CardTransaction = {
  transactionReferenceId: '1',
  transactionDate: '2026-12-02',
  transactionDescription: 'Summit Sports',
  transactionAmount: '100.00' as Decimal,
  currencyCode: 'RUB',
  transactionStatus: 'POSTED',
};

const money = (currency: string, amount: unknown) => `${currency} ${String(amount)}`;
/** Of a market that writes decimals behind a comma. */
const writer = {
  formatCurrencyHelper: money,
  // Only this function writes the comma. In the cases on conversion the rate therefore reads 97,8
  // while the amount, which comes from money, keeps its point.
  formatAmount: (amount: unknown) => String(amount).replace('.', ','),
};

it('puts what is not settled first, and adds up what has gone and what has come', () => {
  const refund = { ...purchase, transactionAmount: '-350.10' as Decimal, transactionDate: '2026-11-30' };
  // Its date is in December like that of the purchase, so only the status can bring it into a
  // section of its own at the front.
  const open = { ...purchase, transactionStatus: 'PENDING', transactionAmount: '0.20' as Decimal } as const;
  const sections = sectionsOf([purchase, open, refund], content.list, writer);
  expect(sections.map(({ header }) => header)).toEqual(['Pending', 'December 2026', 'November 2026']);
  // A negative amount is money that has come in: 350.10 − 100.00 − 0.20 = 249.90, and the sum
  // loses its last zero.
  expect(resultOf(sections, 'RUB', money)).toEqual({ count: 3, amount: 'RUB 249.9' });
  // Without November the refund is missing: 100.00 + 0.20 = 100.20 has gone, and the minus sign is
  // set before the currency.
  expect(resultOf(sections.slice(0, 2), 'RUB', money).amount).toBe('− RUB 100.2');
  // An empty list sums up to a plain 0 without a sign, in the currency that is passed in.
  expect(resultOf([], 'RUB', money)).toEqual({ count: 0, amount: 'RUB 0' });
  // The cast tells the compiler that there is a first section, which the header check above has
  // proved.
  const [{ menus }] = sections as [(typeof sections)[number]];
  const abroad = menus.map((row) => ({
    ...row,
    transaction: row.transaction && { ...row.transaction, currencyCode: 'USD' },
  }));
  // Roubles and dollars can't be added up, so there is no amount at all rather than a wrong one.
  expect(resultOf([...sections, { header: '', menus: abroad }], 'RUB', money).amount).toBeUndefined();
});

// An amount of 0 in the foreign currency is left out, and only the rate remains.
it.each([
  ['12.00', 'EUR 12.00 · 1 EUR = 97,8 RUB'],
  ['0', '1 EUR = 97,8 RUB'],
])('tells for a purchase of EUR %s what the market wants told', (amount, told) => {
  const conversion: Conversion = {
    transactionAmountInRefCurrency: amount as Decimal,
    referenceCurrencyCode: 'EUR',
    conversionCurrencyCode: 'RUB',
    conversionRate: '97.8' as Decimal,
  };
  // Reads the line of the first row in the first section, which is all there is with a single
  // purchase.
  const rowUnder = (rule: ConversionRule) =>
    sectionsOf([{ ...purchase, conversion }], content.list, writer, rule)[0]?.menus[0]?.data10;
  const rule = { referenceCurrencyCode: 'EUR', conversionCurrencyCode: 'RUB' };
  // The pattern is tied to the end of the line, so the conversion has to come last, after a
  // separating dot.
  expect(rowUnder({ ...rule, showCurrencyConversion: true })).toMatch(new RegExp(` · ${told}$`));
  expect(rowUnder({ ...rule, showCurrencyConversion: false })).not.toContain('EUR');
  // The rule names dollars while the purchase was in euros, so nothing is told although
  // conversions are switched on.
  expect(rowUnder({ referenceCurrencyCode: 'USD', showCurrencyConversion: true })).not.toContain('EUR');
});

// No choice asks for the whole account (A), the account's own card gives P, and another card of
// the account gives S with its own id. The card 2-1 isn't among the account's cards, so the query
// falls back to the whole account instead of asking for a card that doesn't belong to it.
it.each([
  [undefined, { cardIds: ['1'], cardType: 'A' }],
  ['1', { cardIds: ['1'], cardType: 'P' }],
  ['1-1', { cardIds: ['1-1'], cardType: 'S' }],
  ['2-1', { cardIds: ['1'], cardType: 'A' }],
])('asks for what was paid with card %s of the account', (cloakId, asked) => {
  const accountCards = ['1', '1-1'].map((id) => ({ cloakId: id, cardNumber: '', cardMember: '' }));
  expect(processFilterParams({ encodedCardNumber: '1', accountCards }, { cloakId })).toEqual(asked);
});
