/** What the bank takes off the fees of funds, for one order of each customer: of one fund, or of a portfolio. */
import Big from 'big.js';
import { addMonths, today } from '#base/days';
import { remember } from '../sessions';
import type { Books } from './books';
import { fromFirstDay } from './first-day';

export interface FundOffer {
  readonly campaignId: 'RETAIL_MU_PRICE_DIY' | 'RETAIL_MU_PRICE_PTF';
  readonly waveId: string;
  readonly code: string;
  readonly currency: string;
  /** Percent of what is bought. */
  readonly feeRate: Big;
  /** An order can have it from here to there. */
  readonly minimum: Big;
  readonly maximum: Big;
}

export const offersEnd = addMonths(fromFirstDay(0), 2);
export const offersBegin = fromFirstDay(-30);
/** How many payments of a savings plan an offer holds for. */
export const cheaperPayments = 12;

const inCurrency = (currency: string, place: number): readonly FundOffer[] => {
  const level = currency === 'HKD' ? 10 : 1;
  const common = { waveId: String(place + 1), currency, feeRate: new Big('0.75') };
  return [
    {
      ...common,
      campaignId: 'RETAIL_MU_PRICE_DIY',
      code: `DIY_HALF_${currency}`,
      minimum: new Big(1_000 * level),
      maximum: new Big(50_000 * level),
    },
    {
      ...common,
      campaignId: 'RETAIL_MU_PRICE_PTF',
      code: `PTF_HALF_${currency}`,
      minimum: new Big(4_000 * level),
      maximum: new Big(100_000 * level),
    },
  ];
};

const offers = ['USD', 'HKD', 'EUR', 'SGD'].flatMap(inCurrency);
const used = remember((_: Books) => new Set<FundOffer['campaignId']>());

/** Those that the customer has not used. */
export const fundOffersFor = (books: Books): readonly FundOffer[] =>
  offersEnd < today() ? [] : offers.filter(({ campaignId }) => !used(books).has(campaignId));

export const useOffer = (books: Books, { campaignId }: FundOffer): void => void used(books).add(campaignId);
