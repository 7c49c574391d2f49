/** What a certificate of deposit, an order for one and a position tell the customer. */
import { type Day, showDay } from '#base/days';
import {
  type Decimal,
  type MoneyFormat,
  readDecimal,
  showAmount,
  showPercent,
  withCurrency,
} from '#base/money';
import { fillIn, hasValue, joined } from '#base/text';
import { lookUp } from '#base/words';
import type { Fact } from '../bond-detail/public';
import type { CertificateHolding, CertificateOrder, CertificateRecord } from './records';
import type { Texts } from './texts';

/**
 * The one thing that the functions here need for writing amounts. Callers can pass the whole
 * `AppUtils`, since it has a `format`.
 */
interface Money {
  readonly format: MoneyFormat;
}

/** With just the decimals that the bank has sent. Nothing for what is missing. */
export function inCurrency(
  currency: string | undefined,
  amount: Decimal | undefined,
  { format }: Money,
): string | undefined {
  // Three cases follow: with both parts the amount gets its currency, without a currency it stands
  // bare, and without an amount the result is `undefined`, so that a lone currency code never
  // shows.
  const written = amount && showAmount(amount, format);
  return currency && written ? withCurrency(currency, written) : written;
}

/**
 * Year first, with two digits for month and day, as in 2031/04/09. It gives a string even for a
 * missing day, and the rows below leave it to `fact` to drop one that has no value.
 */
export const showDate = (day: Day | undefined): string => showDay(day, 'YYYY/MM/DD');

/** What the help page says of a certificate's terms, by the names that addresses have for it. */
export const helpTypes = {
  rating: 'RKHelpPage',
  endDate: 'DetialHelpPage',
  rank: 'RankingHelpPage',
} as const;

/**
 * What the customer still has to pay in, and by when. Nothing where there is enough.
 *
 * @param currency of the account that pays: the order has only its number.
 */
export const lackIn = (
  { topUpAmount, valueDate }: CertificateOrder,
  currency: string | undefined,
  { Txt_PayIn }: Texts,
  utils: Money,
): string | undefined =>
  Number(topUpAmount) > 0
    ? fillIn(Txt_PayIn, {
        amount: currency && inCurrency(currency, topUpAmount, utils),
        date: showDate(valueDate),
      })
    : undefined;

/** Nothing where there is nothing to say. */
const fact = (
  label: string,
  value: string | undefined,
  about?: string | Pick<Fact, 'help'>,
): readonly Fact[] =>
  value && hasValue(value) ? [{ label, value, ...(typeof about === 'string' ? { about } : about) }] : [];

/**
 * Gives the rows for a certificate on offer, in the order of the list below. Codes such as the
 * risk rating aren't shown themselves: each becomes the end of a text key, and the text found
 * under that key is the value.
 */
export function offerFacts(certificate: CertificateRecord, texts: Texts, utils: Money): readonly Fact[] {
  const { format } = utils;
  const { currencyCode, minimumSubscriptionAmount, originalTenure, yieldRate, valueDate } = certificate;
  // The defaults keep a missing code from putting the word "undefined" into a text key.
  const { productRiskRating = '', couponFrequency = '', seniorityOfDebt = '' } = certificate;
  // Each call of `fact` gives a list with one row or none, and `flat` joins them, so a missing
  // value leaves no gap. An `originalTenure` of 6 shows as 6 and the word for months; an undefined
  // one has to be caught before the template string, which would otherwise always have a value.
  return [
    fact(texts.Txt_Yield, showPercent(yieldRate, format)),
    fact(
      texts.Txt_eCDDetail_RiskRating,
      lookUp(texts, `Txt_eCDDetail_RiskRating_${productRiskRating}`, undefined),
      { help: helpTypes.rating },
    ),
    fact(texts.Txt_eCDDetail_OfferPrice, showDate(certificate.maturityDate)),
    fact(
      texts.Txt_eCDDetail_Tenure,
      originalTenure === undefined ? undefined : `${originalTenure} ${texts.Txt_eCDDetail_Month}`,
    ),
    fact(texts.Txt_eCDDetail_MinSubcAmt, inCurrency(currencyCode, minimumSubscriptionAmount, utils)),
    fact(texts.Txt_eCDDetail_EndDate, showDate(certificate.ipoEndDate), { help: helpTypes.endDate }),
    fact(texts.Txt_ValueDate, showDate(valueDate), texts.Txt_ValueDate_About),
    fact(
      texts.Txt_eCDDetail_CouponFrequency,
      lookUp(texts, `Txt_eCDDetail_CouponFrequency_${couponFrequency}`, undefined),
    ),
    fact(
      texts.Txt_eCDDetail_DebtSecRank,
      lookUp(texts, `Txt_eCDDetail_DebtSecRank_${seniorityOfDebt}`, undefined),
      { help: helpTypes.rank },
    ),
  ].flat();
}

/** What the customer calls the accounts of an order: the bank doesn't repeat it everywhere. */
interface AccountNames {
  /**
   * Used only when the order has no `displayAccountName` of its own for the trade account.
   */
  readonly tradeFromAccName?: string;
  /**
   * When given, it stands before the number of the paying account in place of the general
   * description.
   */
  readonly settleToAccName?: string;
}

/**
 * Serves orders before and after they are placed. Without an `orderId` the reference row falls
 * away, and the row with `ipoEndDate` takes the other of its two labels.
 */
export function orderFacts(
  order: CertificateOrder,
  texts: Texts,
  utils: Money,
  { tradeFromAccName, settleToAccName }: AccountNames = {},
): readonly Fact[] {
  const { format } = utils;
  // An order may lack either account. The empty default lets the three reads of `tradeAccount`
  // below give `undefined` instead of throwing; the settlement account is read with `?.` for the
  // same reason.
  const { tradeAccount = {}, settlementAccount, investmentAmountCurrencyCode: currency } = order;
  const {
    orderType = '',
    transactionClassificationIndicator = '',
    transactionSuitabilityIndicator = '',
    serviceFeeRate: rate = '',
  } = order;
  const payer = settlementAccount?.displayAccountNumber;
  // The rate can be a code with a text of its own or the number itself: `lookUp` gets the rate as
  // its fallback, and the outcome is read as a decimal. If that yields nothing, `fee &&` below
  // leaves out the whole row, and not just the number between its two texts.
  const fee = readDecimal(lookUp(texts, `Txt_ServiceFee_${rate}`, rate));
  // The settlement row has two forms. With `settleToAccName` it joins name and number; without it,
  // the number follows a fixed description, and when there is no number either, the row is
  // dropped.
  return [
    fact(texts.Lbl_Reference, order.orderId),
    fact(texts.Txt_InvestmentAmt, inCurrency(currency, order.investmentAmount, utils)),
    fact(
      texts.Txt_BuyCDConfirm_TradeFrom,
      joined(
        ' ',
        tradeAccount.currencyCode,
        tradeAccount.displayAccountName || tradeFromAccName,
        tradeAccount.displayAccountNumber,
      ),
    ),
    fact(
      order.orderId ? texts.Txt_BuyCDConfirm_TradeDate2 : texts.Txt_BuyCDConfirm_TradeDate1,
      showDate(order.ipoEndDate),
      texts.Txt_EndDate_About,
    ),
    fact(texts.Txt_BuyCDConfirm_ValueDate, showDate(order.valueDate), texts.Txt_ValueDate_About),
    fact(texts.Txt_BuyCDConfirm_AskPrice, inCurrency(currency, order.askPrice, utils)),
    fact(texts.Txt_BuyCDConfirm_Yield, showPercent(order.yieldRate, format)),
    fact(
      texts.Txt_BuyCDConfirm_SettlementAmt,
      inCurrency(order.settlmentAmountCurrencyCode, order.settlmentAmount, utils),
    ),
    fact(
      texts.Txt_BuyCDConfirm_SettlementAcct,
      settleToAccName
        ? joined(' ', settleToAccName, payer)
        : payer && texts.Txt_BuyCDConfirm_AcctDesc + payer,
    ),
    fact(
      texts.Txt_BuyCDConfirm_ServiceFee,
      fee &&
        joined(
          ' ',
          texts.Txt_BuyCDConfirm_FeeText1,
          showPercent(fee, format),
          texts.Txt_BuyCDConfirm_FeeText2,
        ),
    ),
    fact(texts.Txt_BuyCDConfirm_TxnDate, showDate(order.transactionDate)),
    fact(texts.Txt_BuyCDConfirm_OrderType, lookUp(texts, `Txt_OrderType_${orderType}`, undefined)),
    fact(
      texts.Txt_BuyCDConfirm_TxnClassify,
      lookUp(texts, `Txt_Classification_${transactionClassificationIndicator}`, undefined),
    ),
    fact(
      texts.Txt_BuyCDConfirm_TxnSuitability,
      lookUp(texts, `Txt_Suitability_${transactionSuitabilityIndicator}`, undefined),
    ),
  ].flat();
}

/** How long a certificate still runs: in days at first, then in months. */
export function tenureFormatter(
  days: number,
  { Txt_Matured, Txt_Day, Txt_Days, Txt_eCDDetail_Month }: Texts,
): string {
  // Zero counts as matured, just like a negative number. `hasMatured` draws the line at the same
  // place, and the two must stay in step, since `holdingFacts` uses both for one holding.
  if (days <= 0) return Txt_Matured;
  // One day has a text of its own, so the text with a count is used from 2 to 59 days.
  if (days === 1) return Txt_Day;
  // A month counts as 30 days, and a part of one is dropped: 59 days are still shown as days, 60
  // give 2 months, 89 also give 2, and 90 give 3.
  return days < 60 ? fillIn(Txt_Days, { count: days }) : `${Math.floor(days / 30)} ${Txt_eCDDetail_Month}`;
}

/**
 * A holding without a remaining tenure counts as still running: the default of 1 is above zero.
 */
export const hasMatured = ({ remainingTenure = 1 }: CertificateHolding): boolean => remainingTenure <= 0;

/**
 * Gives the rows for a position. The reference price has its own currency, which may differ from
 * that of the security. For a matured holding the word for it appears twice: behind the maturity
 * date, and in place of the remaining tenure.
 */
export function holdingFacts(holding: CertificateHolding, texts: Texts, utils: Money): readonly Fact[] {
  const { securityCurrencyCode: currency, remainingTenure } = holding;
  return [
    fact(texts.Txt_HoldingsDetail_Product_Code, holding.securityCode),
    fact(texts.Txt_HoldingsDetail_AUC, inCurrency(currency, holding.averageUnitCost, utils)),
    fact(texts.Txt_HoldingsDetail_NorminalAmt, inCurrency(currency, holding.nominalAmount, utils)),
    fact(
      texts.Txt_HoldingsDetail_RefPrice,
      inCurrency(holding.referencePriceCurrency, holding.referencePrice, utils),
    ),
    fact(texts.Txt_HoldingsDetail_NextCoupon, showDate(holding.nextCouponDate)),
    fact(
      texts.Txt_HoldingsDetail_MaturityDate,
      joined(' · ', showDate(holding.maturityDate), hasMatured(holding) && texts.Txt_Matured),
    ),
    fact(
      texts.Txt_HoldingsDetail_RemTenor,
      remainingTenure === undefined ? undefined : tenureFormatter(remainingTenure, texts),
    ),
  ].flat();
}
