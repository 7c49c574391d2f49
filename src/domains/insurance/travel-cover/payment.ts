/** From where the premium can be paid. */
import Big from 'big.js';
import type { Decimal } from '#base/money';
import type { SourceAccount } from './records';

const paymentMethods = ['card', 'account', 'point'] as const;
export type PaymentMethod = (typeof paymentMethods)[number];

export interface PaymentOption {
  readonly method: PaymentMethod;
  readonly sources: readonly SourceAccount[];
}

const pays: Readonly<Record<PaymentMethod, (source: SourceAccount, premium: Decimal) => boolean>> = {
  card: ({ sourceAccountType, availableBalance }, premium) =>
    sourceAccountType === 'CARD' && new Big(availableBalance ?? premium).gte(premium),
  account: ({ sourceAccountType }) => sourceAccountType === 'ACCOUNT',
  point: ({ pointInfo }) => pointInfo !== undefined,
};

/** The ways to pay for which there is a source. */
export const getPaymentOptions = (
  all: readonly SourceAccount[],
  premium: Decimal,
): readonly PaymentOption[] =>
  paymentMethods
    .map((method) => ({ method, sources: all.filter((source) => pays[method](source, premium)) }))
    .filter(({ sources }) => sources.length > 0);

/** What points pay is always looked at first: a card shows there how many it has. */
export const hasChoice = ({ method, sources }: PaymentOption): boolean =>
  method === 'point' || sources.length > 1;
