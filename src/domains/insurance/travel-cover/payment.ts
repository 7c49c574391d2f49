/** From where the premium can be paid. */
import type { SourceAccount } from './records';

const paymentMethods = ['card', 'account', 'point'] as const;
export type PaymentMethod = (typeof paymentMethods)[number];

export interface PaymentOption {
  readonly method: PaymentMethod;
  readonly sources: readonly SourceAccount[];
}

const pays: Readonly<Record<PaymentMethod, (source: SourceAccount) => boolean>> = {
  card: ({ sourceAccountType }) => sourceAccountType === 'CARD',
  account: ({ sourceAccountType }) => sourceAccountType === 'ACCOUNT',
  point: ({ pointInfo }) => pointInfo !== undefined,
};

/** The ways to pay for which there is a source. The bank has said of each that it can pay the premium. */
export const getPaymentOptions = (all: readonly SourceAccount[]): readonly PaymentOption[] =>
  paymentMethods
    .map((method) => ({ method, sources: all.filter(pays[method]) }))
    .filter(({ sources }) => sources.length > 0);

/** What points pay is always looked at first: a card shows there how many it has. */
export const hasChoice = ({ method, sources }: PaymentOption): boolean =>
  method === 'point' || sources.length > 1;
