/** Makes the screens' records of what the bank tells of certificates of deposit. */
import type { EntryOf, Reply } from '#bank/calls';
import { readDecimal } from '#base/money';
import { type Having, numberIn } from '#base/told';
import { needed } from '#core/calls/reply';
import type {
  CertificateHolding,
  CertificateKey,
  CertificateOrder,
  CertificateRecord,
  OfferedCertificate,
  ReviewedCertificateOrder,
} from './records';

/**
 * One entry of the list. `Certificate` is a single record, though both replies call the field
 * `investmentDetails`.
 */
type Offered = EntryOf<Reply<'ecd/checkAccountStatus'>['investmentDetails']>;
type Certificate = NonNullable<Reply<'ecd/getCredIPO'>['investmentDetails']>;

/**
 * The terms that the list and the single record share. `??` falls back only on null or undefined,
 * so a rate that reads as 0 stays 0. If the list said 4.1 and the record leaves the rate out, 4.1
 * stays.
 */
const termsIn = (told: Offered | Certificate, known: Partial<OfferedCertificate> = {}) => ({
  securityName: told.securityName ?? known.securityName,
  yieldRate: readDecimal(told.yieldRate) ?? known.yieldRate,
  minimumSubscriptionAmount: readDecimal(told.minimumSubscriptionAmount) ?? known.minimumSubscriptionAmount,
  ipoEndDate: told.ipoEndDate ?? known.ipoEndDate,
});

/**
 * The type wants a `securityCode`, so entries without one have to be sifted out before. A missing
 * market or currency becomes an empty string, because a `CertificateKey` has to have all three
 * parts.
 */
export const offeredIn = (told: Having<'securityCode', Offered>): OfferedCertificate => ({
  ...termsIn(told),
  securityCode: told.securityCode,
  stockMarket: told.stockMarket ?? '',
  currencyCode: told.securityCurrencyCode ?? '',
});

/** @param known What the list has said of it: the bank needn't repeat that. */
export const certificateIn = (
  told: Certificate,
  key: CertificateKey,
  known?: OfferedCertificate,
): CertificateRecord => ({
  ...termsIn(told, known),
  ...key,
  productRiskRating: told.productRiskRating,
  originalTenure: numberIn(told.originalTenure),
  valueDate: told.valueDate,
  maturityDate: told.maturityDate,
  couponFrequency: told.couponFrequency,
  seniorityOfDebt: told.seniorityOfDebt,
});

/**
 * Both at once, so whatever `orderIn` is given has to fit the two replies. `reviewedIn` hands it
 * the reply to a third call, which must fit them too.
 */
type Ordered = Reply<'ecd/ecdTradeConfirmation'> & Reply<'ecd/getInproccessOrderDetail'>;

/** @param known The order as far as the app knows it: the bank needn't repeat that. */
export const orderIn = (told: Ordered, known: CertificateOrder = {}): CertificateOrder => ({
  orderId: told.orderId ?? known.orderId,
  securityName: told.securityName ?? known.securityName,
  investmentAmount: readDecimal(told.investmentAmount) ?? known.investmentAmount,
  investmentAmountCurrencyCode: told.investmentAmountCurrencyCode ?? known.investmentAmountCurrencyCode,
  tradeAccount: told.tradeAccount ?? known.tradeAccount,
  settlementAccount: told.settlementAccount ?? known.settlementAccount,
  ipoEndDate: told.ipoEndDate ?? known.ipoEndDate,
  valueDate: told.valueDate ?? known.valueDate,
  transactionDate: told.transactionDate ?? known.transactionDate,
  askPrice: readDecimal(told.askPrice) ?? known.askPrice,
  yieldRate: readDecimal(told.yieldRate) ?? known.yieldRate,
  settlmentAmount: readDecimal(told.settlmentAmount) ?? known.settlmentAmount,
  settlmentAmountCurrencyCode: told.settlmentAmountCurrencyCode ?? known.settlmentAmountCurrencyCode,
  serviceFeeRate: told.serviceFeeRate ?? known.serviceFeeRate,
  orderType: told.orderType ?? known.orderType,
  transactionClassificationIndicator:
    told.transactionClassificationIndicator ?? known.transactionClassificationIndicator,
  transactionSuitabilityIndicator:
    told.transactionSuitabilityIndicator ?? known.transactionSuitabilityIndicator,
  topUpAmount: readDecimal(told.topUpAmount) ?? known.topUpAmount,
});

/**
 * Lays what only a review has over the common fields of an order. What the bank leaves out of
 * those comes from `wished`: an amount of 100000 that it doesn't repeat stays 100000. The other
 * fields have no such fallback. `controlFlowId` goes through `needed`, since the record can't do
 * without it. Missing concentration items become an empty list, so `OrderNotices` can read its
 * length unchecked, while a missing net worth or `vcStatus` stays missing.
 */
export const reviewedIn = (
  told: Reply<'ecd/ecdTradePreprocess'>,
  wished: CertificateOrder,
): ReviewedCertificateOrder => ({
  ...orderIn(told, wished),
  controlFlowId: needed(told.controlFlowId),
  concentrationItems: (told.concentrationItems ?? []).map((item) => ({
    categoryCode: item.categoryCode,
    thresholdAdjustmentAmount: readDecimal(item.thresholdAdjustmentAmount),
    concentration: readDecimal(item.concentration),
  })),
  liquidNetWorthInfo: told.liquidNetWorthInfo && {
    currencyCode: told.liquidNetWorthInfo.currencyCode,
    liquidNetWorth: readDecimal(told.liquidNetWorthInfo.liquidNetWorth),
  },
  vcStatus: told.vcStatus,
});

/**
 * One entry of the list of what the customer holds.
 */
type Held = EntryOf<Reply<'ecd/getExsitHoldingList'>['investmentDetails']>;

/**
 * Nothing known before is mixed in here, unlike in `orderIn`: what the bank leaves out stays
 * missing, and the screens have to cope with that. Only the code is certain, by the type of
 * `told`. Amounts and prices become decimals, and the days left go through `numberIn`, since the
 * record counts none or less as matured.
 */
export const holdingIn = (told: Having<'securityCode', Held>): CertificateHolding => ({
  securityCode: told.securityCode,
  securityName: told.securityName,
  securityCurrencyCode: told.securityCurrencyCode,
  nominalAmount: readDecimal(told.nominalAmount),
  averageUnitCost: readDecimal(told.averageUnitCost),
  referencePrice: readDecimal(told.referencePrice),
  referencePriceCurrency: told.referencePriceCurrency,
  unrealizedGainOrLossPercentage: readDecimal(told.unrealizedGainOrLossPercentage),
  nextCouponDate: told.nextCouponDate,
  maturityDate: told.maturityDate,
  remainingTenure: numberIn(told.remainingTenure),
});
