import type { LinkParameters } from '#core/app/lumora-pages';
import { CallFailure } from '#core/calls/failure';
import type { FundRow } from './fund-records';

export type NamedFund = Pick<FundRow, 'fundCode'> & Partial<Pick<FundRow, 'isinCode'>>;

/** The fund of which a link speaks. */
export function fundIn({ fundCode, isinCode }: LinkParameters): NamedFund | undefined {
  if (typeof fundCode !== 'string') return undefined;
  return { fundCode, ...(typeof isinCode === 'string' && { isinCode }) };
}

/** The account that holds it, where the customer comes from what he has of it: to look at it ("DETAIL") or to buy more ("BUY"). */
export const heldIn = ({ HOLDINGS_ENTRANCE: entrance, accountId }: LinkParameters): string | undefined =>
  entrance && typeof accountId === 'string' ? accountId : undefined;

/** The bank has the fund, but doesn't recommend it to this customer. */
export const isNotRecommended = (why: unknown): boolean =>
  why instanceof CallFailure && why.customCode === 'mutualFundsNotRecommended';
