/** What a certificate of deposit, an order for one and a position tell the customer. */
import { type Day, showDay } from '#base/days';
import { showPercent } from '#base/money';
import { fillIn } from '#base/text';
import type { AppUtils } from '#core/market/app-utils';
import { type Fact, fact } from '../bond-detail/public';
import type {
  CertificateHolding,
  CertificateOrder,
  CertificateRecord,
  PlacedCertificateOrder,
} from './records';
import type { Texts } from './texts';

type Words = Texts['facts'];
type Money = Pick<AppUtils, 'format' | 'formatCurrencyHelper'>;

/** A code without words shows nothing. */
const wordFor = (words: Readonly<Record<string, string>>, code: string): string | undefined => words[code];

export const showDate = (day: Day): string => showDay(day, 'YYYY/MM/DD');

export function offerFacts(
  certificate: CertificateRecord,
  words: Words,
  { format, formatCurrencyHelper }: Money,
): readonly Fact[] {
  const { currencyCode, minimumSubscriptionAmount, originalTenure } = certificate;
  return [
    fact(words.Yield, showPercent(certificate.yieldRate, format)),
    fact(words.RiskRating, wordFor(words.RiskRatings, certificate.productRiskRating)),
    fact(words.MaturityDate, showDate(certificate.maturityDate)),
    fact(words.Tenure, fillIn(words.Txt_Months, { count: originalTenure })),
    fact(words.MinSubcAmt, formatCurrencyHelper(currencyCode, minimumSubscriptionAmount)),
    fact(words.EndDate, showDate(certificate.ipoEndDate)),
    fact(words.ValueDate, showDate(certificate.valueDate)),
    fact(words.CouponFrequency, wordFor(words.CouponFrequencies, certificate.couponFrequency)),
    fact(words.DebtSecRank, wordFor(words.DebtSecRanks, certificate.seniorityOfDebt)),
  ].flat();
}

export function orderFacts(
  order: CertificateOrder & Partial<PlacedCertificateOrder>,
  words: Words,
  { format, formatCurrencyHelper }: Money,
): readonly Fact[] {
  const { tradeAccount, settlementAccount, investmentAmountCurrencyCode: currency } = order;
  const fee = Number(order.serviceFeeRate) > 0 ? showPercent(order.serviceFeeRate, format) : words.Txt_NoFee;
  return [
    fact(words.Reference, order.orderReferenceId),
    fact(words.InvestmentAmt, formatCurrencyHelper(currency, order.investmentAmount)),
    fact(words.TradeFrom, `${tradeAccount.displayAccountName} ${tradeAccount.displayAccountNumber}`),
    fact(words.EndDate, showDate(order.ipoEndDate)),
    fact(words.ValueDate, showDate(order.valueDate)),
    fact(words.AskPrice, formatCurrencyHelper(currency, order.askPrice)),
    fact(words.Yield, showPercent(order.yieldRate, format)),
    fact(words.SettlementAmt, formatCurrencyHelper(order.settlmentAmountCurrencyCode, order.settlmentAmount)),
    fact(
      words.SettlementAcct,
      `${settlementAccount.displayAccountName} ${settlementAccount.displayAccountNumber}`,
    ),
    fact(words.ServiceFee, fee),
    fact(words.TxnDate, showDate(order.transactionDate)),
    fact(words.OrderType, wordFor(words.OrderTypes, order.orderType)),
    fact(words.TxnClassify, wordFor(words.Classifications, order.transactionClassificationIndicator)),
    fact(words.TxnSuitability, wordFor(words.Suitabilities, order.transactionSuitabilityIndicator)),
  ].flat();
}

/** How long a certificate still runs: in days at first, then in months. */
export function tenureFormatter(days: number, { Txt_Matured, Txt_Day, Txt_Days, Txt_Months }: Words): string {
  if (days <= 0) return Txt_Matured;
  if (days === 1) return Txt_Day;
  return days < 60 ? fillIn(Txt_Days, { count: days }) : fillIn(Txt_Months, { count: Math.floor(days / 30) });
}

export function holdingFacts(
  holding: CertificateHolding,
  words: Words,
  { formatCurrencyHelper }: Money,
): readonly Fact[] {
  const { securityCurrencyCode: currency, nextCouponDate, remainingTenure } = holding;
  return [
    fact(words.Product_Code, holding.securityCode),
    fact(words.NorminalAmt, formatCurrencyHelper(currency, holding.nominalAmount)),
    fact(words.AUC, formatCurrencyHelper(currency, holding.averageUnitCost)),
    fact(words.RefPrice, formatCurrencyHelper(holding.referencePriceCurrency, holding.referencePrice)),
    fact(words.NextCoupon, nextCouponDate && showDate(nextCouponDate)),
    fact(words.MaturityDate, showDate(holding.maturityDate)),
    fact(words.RemTenor, tenureFormatter(remainingTenure, words)),
  ].flat();
}
