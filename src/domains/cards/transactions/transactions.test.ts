import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import type { CardTransaction } from '#business/cards/records';
import { resultOf, sectionsOf } from './journal';
import content from './texts/card-transactions.en.json';

const purchase: CardTransaction = {
  transactionReferenceId: '1',
  transactionDate: '2026-12-02',
  transactionDescription: 'Summit Sports',
  transactionAmount: '100.00' as Decimal,
  currencyCode: 'RUB',
  transactionStatus: 'POSTED',
};

it('puts what is not settled first, and adds up all that shows, with what came in taken off', () => {
  const money = (currency: string, amount: unknown) => `${currency} ${String(amount)}`;
  const refund = { ...purchase, transactionAmount: '-350.10' as Decimal, transactionDate: '2026-11-30' };
  const open = { ...purchase, transactionStatus: 'PENDING', transactionAmount: '0.20' as Decimal } as const;
  const sections = sectionsOf([purchase, open, refund], content.list, money);
  expect(sections.map(({ header }) => header)).toEqual(['Pending', 'December 2026', 'November 2026']);
  expect(resultOf(sections, 'RUB', money)).toEqual({ count: 3, amount: '− RUB 249.9' });
  expect(resultOf([], 'RUB', money)).toEqual({ count: 0, amount: 'RUB 0' });
});
