import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { amountsFor, exceeds, lengthWithThousands, type PayableCard, type SourceAccount } from './accounts';
import { isSaid, type Purpose } from './purposes';

const card = {
  cardBalanceStatus: 'showStmtBalance',
  primarySupplementaryIndicator: 'P',
  lastStatementBalance: '120.50',
  outstandingBalance: '200.00',
  minimumDueAmount: '0.00',
} as PayableCard;

it.each([
  [{}, ['stmt', 'current']],
  [{ primarySupplementaryIndicator: 'S' }, ['current']],
  [{ outstandingBalance: '-5.00' }, ['stmt']],
  [
    { cardBalanceStatus: 'showStmtRemainingBalance', remainingStatementBalance: '20.00' },
    ['remaining', 'current'],
  ],
])('offers what is owed on a card with %j', (changed, expected) => {
  const kinds = amountsFor({ ...card, ...changed } as PayableCard).map(({ kind }) => kind);
  expect(kinds).toEqual(expected);
});

const account = { availableBalance: '100.00' } as SourceAccount;

it.each([
  ['100.00', {}, {}, false],
  ['100.01', {}, {}, true],
  ['100.01', { isDrawee: true }, {}, false],
  [
    '150.00',
    { accountGroup: 'LOANS', subAccountGroup: 'OV', availableCredit: '500.00' },
    { payToCardOV: true },
    false,
  ],
  ['150.00', { accountGroup: 'LOANS', subAccountGroup: 'OV', availableCredit: '500.00' }, {}, true],
])('with %s from an account with %j under %j, it is too much: %s', (amount, changed, features, expected) => {
  expect(exceeds(amount as Decimal, { ...account, ...changed } as SourceAccount, features)).toBe(expected);
});

it('leaves room for the signs between thousands', () => {
  expect([14, 10].map(lengthWithThousands)).toEqual([18, 13]);
});

it('wants a purpose whole, with the words of whoever finds none', () => {
  const purposes: readonly Purpose[] = [
    { id: '1', text: 'Mine', value: 'M' },
    { id: '2', text: 'Family', value: 'F', POTListingSub: [{ id: '0010', text: 'Other', value: 'O' }] },
  ];
  const said = (purpose: string, subPurpose = '', comment = '') =>
    isSaid(purposes, { purpose, subPurpose, comment }, 5);
  expect([said(''), said('M'), said('F'), said('F', 'O', 'gift'), said('F', 'O', 'a gift')]).toEqual([
    false,
    true,
    false,
    false,
    true,
  ]);
});
