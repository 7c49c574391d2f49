/** The rules for orders that an adviser has put together with the customer. */
import Big from 'big.js';
import type { Decimal } from '#base/money';
import type { Payer } from '../shared/account-row';
import type { AdvisedOrder, AdvisedTerms, Caution, DiscussionSummary, Heeded } from './records';

/**
 * What the customer has to put right before he decides on his orders: his risk profile has expired, he hasn't said what
 * he knows of bonds, or whether he needs special care.
 */
export type Lack = 'profile' | 'knowledge' | 'assessment';

/** "care": he needs special care, and one of the bonds is a complex one. */
export type Obstacle = Lack | 'care';

/** Whoever only sells takes no new risk. */
export function obstacleTo(
  { orders, needsProfile, knowsBonds }: DiscussionSummary,
  {
    isComplex,
    skipsProfile,
  }: { readonly isComplex: (order: AdvisedOrder) => boolean; skipsProfile: boolean },
): Obstacle | undefined {
  const bought = orders.filter(({ transactionType }) => transactionType === 'BUY');
  if (bought.length === 0) return undefined;
  if (needsProfile && !skipsProfile) return 'profile';
  if (!knowsBonds) return 'knowledge';
  if (bought.some(({ vcStatus = '' }) => ['P', 'E', 'D'].includes(vcStatus))) return 'assessment';
  return bought.some(({ vcStatus }) => vcStatus === 'Y') && bought.some(isComplex) ? 'care' : undefined;
}

/** The first warning of an order that he has not accepted yet. */
export const nextCaution = (
  { orderId, warningDetails }: Pick<AdvisedOrder, 'orderId' | 'warningDetails'>,
  heeded: Heeded,
): Caution | undefined => warningDetails.find((one) => !heeded[orderId]?.includes(one));

/** He has looked at it, and heard all that there is to say. */
export const isReviewed = (
  order: Pick<AdvisedOrder, 'orderId' | 'warningDetails'>,
  heeded: Heeded,
): boolean => heeded[order.orderId] !== undefined && !nextCaution(order, heeded);

/** What he has changed of what his adviser had suggested. */
export const changesOf = (now: AdvisedTerms, before: AdvisedTerms): readonly (keyof AdvisedTerms)[] =>
  [
    new Big(now.quantity).eq(before.quantity) ? undefined : ('quantity' as const),
    new Big(now.customerPrice).eq(before.customerPrice) ? undefined : ('customerPrice' as const),
    now.goodTillDate === before.goodTillDate ? undefined : ('goodTillDate' as const),
  ].filter((one) => one !== undefined);

export const isEdited = (order: AdvisedOrder): boolean => changesOf(order, order.advised).length > 0;

interface Settlement extends Pick<AdvisedOrder, 'transactionType'> {
  readonly account: Payer;
  /** Missing where the bank doesn't say it of each order. */
  readonly amount?: Decimal;
}

/** What each account pays for all orders together, and then what each gets. */
export function settlementsOf(
  orders: readonly Pick<AdvisedOrder, 'transactionType' | 'settlementAccount' | 'settlementAmount'>[],
): readonly Settlement[] {
  return (['BUY', 'SELL', undefined] as const).flatMap((transactionType) => {
    const ofSide = orders.filter((order) => order.transactionType === transactionType);
    const accounts = new Map(
      ofSide.map(({ settlementAccount }) => [settlementAccount.accountId, settlementAccount]),
    );
    return [...accounts.values()].map((account) => ({
      transactionType,
      account,
      amount: sumOf(
        ofSide
          .filter(({ settlementAccount }) => settlementAccount.accountId === account.accountId)
          .map(({ settlementAmount }) => settlementAmount),
      ),
    }));
  });
}

const sumOf = (amounts: readonly (Decimal | undefined)[]): Decimal | undefined =>
  amounts.every((amount) => amount !== undefined)
    ? (amounts.reduce((all, amount) => all.plus(amount), new Big(0)).toFixed(2) as Decimal)
    : undefined;
