/** What the bank takes off the fees of funds, for one order of each customer. */
import Big from 'big.js';
import { addMonths, type Day, today } from '#base/days';
import { remember } from '../sessions';
import type { Books } from './books';
import { fromFirstDay } from './first-day';
import type { Fund } from './funds';

export interface FundOffer {
  readonly code: string;
  /** Percent of what is bought. */
  readonly feeRate: Big;
  /** An order can have it from here to there: in the fund's currency. */
  readonly minimum: Big;
  readonly maximum: Big;
  readonly expiresOn: Day;
  /** How many payments of a savings plan it holds for. */
  readonly payments: number;
}

const expiresOn = addMonths(fromFirstDay(0), 2);
const used = remember((_: Books) => ({ isUsed: false }));

/** Nothing for funds without a fee. */
export const offerFor = (
  books: Books,
  { fee, minimum }: Pick<Fund, 'fee' | 'minimum'>,
): FundOffer | undefined =>
  used(books).isUsed || fee.eq(0) || expiresOn < today()
    ? undefined
    : {
        code: 'HALF-FEE',
        feeRate: fee.div(2),
        minimum: minimum.times(2),
        maximum: minimum.times(100),
        expiresOn,
        payments: 12,
      };

export const useOffer = (books: Books): void => void (used(books).isUsed = true);
