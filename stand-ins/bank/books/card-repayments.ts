/** What the bank collects by itself of what customers owe on their cards, and from where. */
import Big from 'big.js';
import { type Day, today } from '#base/days';
import { cardStatementsOf } from '../card-ledger';
import type { Market } from '../markets';
import { masked } from '../profile';
import { remember } from '../sessions';
import { largest, rounded, smallest } from './amounts';
import { type Bank, banks } from './banks';
import { sidesOf } from './books';
import type { Customer } from './customers';
import type { Account } from './records';

export interface CardRepayment {
  readonly id: string;
  /** Pays: here, or at another bank, which has to agree first. */
  readonly from: Account | { readonly bank: Bank; readonly number: string };
  /** Of each statement: all of it, the least that is due, or so many percent. */
  readonly part: 'all' | 'least' | number;
  /** The most that is collected for a statement. */
  readonly limit: Big;
  /** In milliseconds. */
  readonly askedAt: number;
}

/** So long does the other bank take. */
const otherBanksTime = 60_000;

/** A card has one at most. So has its second side from the start: the app pays nothing that is owed there. */
export const repaymentOf = remember((card: Account): { agreed?: CardRepayment } => {
  if (card.secondSide !== card) return {};
  const from = { bank: banks.fernhill, number: '40817733' };
  return { agreed: { id: card.id, from, part: 'all', limit: card.limit, askedAt: 0 } };
});

export const isPending = ({ from, askedAt }: CardRepayment): boolean =>
  'bank' in from && Date.now() < askedAt + otherBanksTime;

export const payerOf = ({ from }: CardRepayment): string =>
  `${'bank' in from ? from.bank.name : from.name} ${masked(from)}`;

/** Of the statements that have fallen due from that day until yesterday. */
export const repaymentsDue = ({ books }: Customer, market: Market, from: Day) =>
  books
    .accounts('card')
    .flatMap(sidesOf)
    .flatMap((card) => {
      const { agreed } = repaymentOf(card);
      if (!agreed || isPending(agreed)) return [];
      const { part, limit, from: payer } = agreed;
      const percent = typeof part === 'number' ? part : part === 'all' ? 100 : 0;
      return cardStatementsOf(books, card, market)
        .filter(({ paymentDueDate }) => paymentDueDate >= from && paymentDueDate < today())
        .map(({ paymentDueDate: date, statementBalance, outstandingBalance, minimumDueAmount }) => ({
          name: card.name,
          collect: () => {
            const share = rounded(new Big(statementBalance).times(percent).div(100), card.currency);
            const wanted = largest(share, new Big(minimumDueAmount));
            const amount = smallest(wanted, new Big(outstandingBalance), limit);
            if (amount.lte(0)) return;
            const account = 'bank' in payer ? payer.bank.name : payer;
            books.post({ from: account, to: card, amount, description: 'Card payment', date });
          },
        }));
    });
