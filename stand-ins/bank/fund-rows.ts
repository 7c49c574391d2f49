/** What lists tell of a fund, whichever answer they come from. */
import type Big from 'big.js';
import { today } from '#base/days';
import type { Decimal } from '#base/money';
import type { ListedFund } from '#domains/wealth/shared/fund-records';
import { decimalText } from './books/amounts';
import type { FundOffer } from './books/fund-offers';
import { type Fund, returnOver, returnThisYear } from './books/funds';

export const decimal = (fund: Fund, amount: Big) => decimalText(amount, fund.currency) as Decimal;

export const rowOf = (fund: Fund): ListedFund => ({
  fundCode: fund.code,
  isinCode: fund.isin,
  fundName: fund.name,
  fundCurrencyCode: fund.currency,
  riskRating: String(fund.risk),
  fundHouseName: fund.house,
  fundAssetTypeCode: fund.type,
  starRating: fund.stars,
  netAssetValueAmount: fund.price.toFixed() as Decimal,
  netAssetValueDate: today(),
  oneYearReturn: returnOver(fund, 12),
  threeYearReturn: returnOver(fund, 36),
  fiveYearReturn: returnOver(fund, 60),
  yearToDateReturn: returnThisYear(fund),
  mutualFundReturns: [1, 3, 6, 12, 36, 60].flatMap((averageReturnPeriod) => {
    const averageReturnAmount = returnOver(fund, averageReturnPeriod);
    return averageReturnAmount ? { averageReturnPeriod, averageReturnAmount } : [];
  }),
  settlementDays: fund.settleDays,
  minimumSubscriptionAmount: decimal(fund, fund.minimum),
  regularSavingsPlanAmount: decimal(fund, fund.monthlyMinimum),
  maximumSubscriptionAmount: decimal(fund, fund.maximum),
});

export const paperOf = (fund: Fund, kind: string): string => `/fund-documents/${fund.code}-${kind}.pdf`;

export const describeOffer = (fund: Fund, offer: FundOffer) => ({
  promoCode: offer.code,
  feePercentage: offer.feeRate.toFixed(),
  minAmount: decimal(fund, offer.minimum),
  maxAmount: decimal(fund, offer.maximum),
  expiryDate: offer.expiresOn,
  numberOfInstallments: offer.payments,
  termsUrl: paperOf(fund, 'offer'),
});
