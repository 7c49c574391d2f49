/** The rules by which currencies are exchanged, at once or at the rate for which a customer waits. */
import Big from 'big.js';
import { currencyDecimals, type Decimal, decimalsOf, isPositive } from '#base/money';
import { proposed } from '#base/told';
import type { LinkParameters } from '#core/app/lumora-pages';
import type {
  Amounts,
  CurrencyPair,
  FutureOrder,
  NewAlert,
  Price,
  PriceAlert,
  Side,
  ToldPrice,
  TradingAccount,
} from './records';

/** Rates have at most so many decimals. */
export const rateDecimals = 4;

export const isAmount = (amount: Decimal | undefined, decimals: number): amount is Decimal =>
  isPositive(amount) && decimalsOf(amount) <= decimals;

const isCode = (code: unknown): code is string => typeof code === 'string' && /^[A-Z]{3}$/.test(code);

/** The yen may come with the number for which it has a price: "100 JPY". */
const withoutNumber = (code: unknown): unknown =>
  typeof code === 'string' && code.length > 3 && code.includes('JPY') ? code.slice(4) : code;

/** Of a link, or of the page that has led here. */
export function pairIn({ baseCurrencyCode, ...params }: LinkParameters): CurrencyPair | undefined {
  const alternateCurrencyCode = withoutNumber(params['alternateCurrencyCode']);
  return isCode(baseCurrencyCode) &&
    isCode(alternateCurrencyCode) &&
    baseCurrencyCode !== alternateCurrencyCode
    ? { baseCurrencyCode, alternateCurrencyCode }
    : undefined;
}

/** Where nobody has said what he wants, the money of the country buys some of the customer's other currency. */
export function usualPair(accounts: readonly TradingAccount[], local: string): CurrencyPair {
  const foreign = accounts.find(({ currencyCode }) => ![local, ''].includes(currencyCode))?.currencyCode;
  return {
    baseCurrencyCode: local,
    alternateCurrencyCode: foreign ?? (local === 'USD' ? 'EUR' : 'USD'),
  };
}

/** What most people look at: the currencies that they have, as far as anybody knows, and the great ones. */
export const usualCurrencies = (held: readonly string[]): readonly string[] =>
  [...new Set([...held, 'USD', 'EUR', 'GBP'])].filter(Boolean);

/** A few more currencies to look at, beside these two. */
export const currenciesBeside = (
  { baseCurrencyCode, alternateCurrencyCode }: CurrencyPair,
  held: readonly string[],
): readonly string[] =>
  usualCurrencies(held)
    .filter((code) => code !== baseCurrencyCode && code !== alternateCurrencyCode)
    .slice(0, 3);

/** The first of the two in which he has no account. */
export const missingOf = (
  { baseCurrencyCode, alternateCurrencyCode }: CurrencyPair,
  accounts: readonly TradingAccount[],
): string | undefined =>
  [baseCurrencyCode, alternateCurrencyCode].find((code) =>
    accounts.every(({ currencyCode }) => currencyCode !== code),
  );

/**
 * Nobody sells from an empty account if he has another. He buys into the one that he has chosen before, if any. Without
 * `to`, he has none in the currency that he wants.
 */
export function accountsFor(
  { baseCurrencyCode, alternateCurrencyCode }: CurrencyPair,
  accounts: readonly TradingAccount[],
  chosenId?: unknown,
): { readonly from?: TradingAccount; readonly to?: TradingAccount } {
  const wanted = accounts.filter(({ currencyCode }) => currencyCode === alternateCurrencyCode);
  const others = accounts.filter(({ currencyCode }) => currencyCode !== alternateCurrencyCode);
  const filled = others.filter(({ availableBalance: held }) => !held || isPositive(held));
  return {
    from: proposed(filled.length > 0 ? filled : others, (one) => one.currencyCode === baseCurrencyCode),
    to: proposed(wanted, ({ accountId }) => accountId === chosenId),
  };
}

/** The dearest first. What lies close together keeps its place, whatever the market does. */
const byWorth = (
  'KWD BHD OMR JOD GBP CHF EUR USD SGD BND CAD AUD NZD PEN ILS QAR SAR AED MYR PLN BRL DKK CNY CNH HKD MOP ' +
  'SEK NOK ZAR MXN THB TRY CZK TWD INR PHP RUB BDT LKR PKR KES JPY HUF KZT KRW IDR VND'
).split(' ');

/** An alert names no currency for its rate, so that the two alone say whose price it is: that of the dearer. */
function unitOf({ baseCurrencyCode, alternateCurrencyCode }: CurrencyPair): string | undefined {
  const [sold, bought] = [baseCurrencyCode, alternateCurrencyCode].map((code) => byWorth.indexOf(code));
  if (sold === bought || sold === undefined || bought === undefined) return undefined;
  const isBought = sold < 0 || (bought >= 0 && bought < sold);
  return isBought ? alternateCurrencyCode : baseCurrencyCode;
}

/** What one of the currency that is bought costs, as people say it: by one of the dearer of the two. */
export function priceFor(pair: CurrencyPair, cost: Decimal): Price {
  const { baseCurrencyCode, alternateCurrencyCode } = pair;
  const unit = unitOf(pair) ?? (new Big(cost).gte(1) ? alternateCurrencyCode : baseCurrencyCode);
  return unit === alternateCurrencyCode
    ? { unitCurrencyCode: alternateCurrencyCode, priceCurrencyCode: baseCurrencyCode, price: cost }
    : {
        unitCurrencyCode: baseCurrencyCode,
        priceCurrencyCode: alternateCurrencyCode,
        price: new Big(1).div(cost).toFixed(rateDecimals) as Decimal,
      };
}

/** Whoever buys the dearer currency waits for a lower price, whoever sells it for a higher one. */
export const waitsForLess = (
  { alternateCurrencyCode }: CurrencyPair,
  { unitCurrencyCode }: Pick<Price, 'unitCurrencyCode'>,
): boolean => unitCurrencyCode === alternateCurrencyCode;

/** Nobody has to wait for it. */
export const isReached = (pair: CurrencyPair, rate: Price, target: Decimal): boolean =>
  waitsForLess(pair, rate) ? new Big(rate.price).lte(target) : new Big(rate.price).gte(target);

/** What an order comes to at this price. */
export function amountsAt(
  { unitCurrencyCode, price }: Price,
  { baseCurrencyCode, alternateCurrencyCode }: CurrencyPair,
  amount: Decimal,
  side: Side,
): Amounts {
  const [given, wanted] =
    side === 'SOURCE' ? [baseCurrencyCode, alternateCurrencyCode] : [alternateCurrencyCode, baseCurrencyCode];
  const exact = given === unitCurrencyCode ? new Big(amount).times(price) : new Big(amount).div(price);
  const other = exact.toFixed(currencyDecimals(wanted)) as Decimal;
  return side === 'SOURCE'
    ? { sourceAmount: amount, destinationAmount: other }
    : { sourceAmount: other, destinationAmount: amount };
}

const hongKong = 'HKJQW';

/** In Hong Kong, the yuan is dealt in under the name that it has outside of China. */
export function constructSaveAlertRq(
  { baseCurrencyCode, alternateCurrencyCode }: CurrencyPair,
  { target, goodTill }: { readonly target: Decimal; readonly goodTill: string },
  bizCode: string,
): NewAlert {
  const dealtAs = (code: string) => (bizCode === hongKong && code === 'CNY' ? 'CNH' : code);
  return {
    offerCurrencyCode: dealtAs(baseCurrencyCode),
    bidCurrencyCode: dealtAs(alternateCurrencyCode),
    targetBuyRate: target,
    buyRateExpiryDate: goodTill,
  };
}

/** What the customer trades once an alert has been reached. His accounts have the yuan under its own name. */
export function pairOfAlert(
  { offerCurrencyCode, bidCurrencyCode }: Pick<PriceAlert, 'offerCurrencyCode' | 'bidCurrencyCode'>,
  bizCode: string,
): CurrencyPair {
  const heldAs = (code: string) => (bizCode === hongKong && code === 'CNH' ? 'CNY' : code);
  return { baseCurrencyCode: heldAs(offerCurrencyCode), alternateCurrencyCode: heldAs(bidCurrencyCode) };
}

/** What an alert waits for, as it was saved; else what one of the currency that is sold has to bring. */
export function getTargetRateAndExpiryDate(alert: PriceAlert) {
  const { bidCurrencyCode: bought, offerCurrencyCode: sold } = alert;
  const isSaved = Boolean(alert.buyRateExpiryTimeStamp);
  const saved = unitOf({ baseCurrencyCode: sold, alternateCurrencyCode: bought }) ?? bought;
  const unitCurrencyCode = isSaved ? saved : sold;
  return {
    unitCurrencyCode,
    priceCurrencyCode: unitCurrencyCode === bought ? sold : bought,
    targetRate: isSaved ? alert.buyTargetRate : alert.sellTargetRate,
    expiryDate: isSaved ? alert.buyRateExpiryTimeStamp : alert.sellRateExpiryTimeStamp,
  };
}

/** The rate for which an order waits. Where the bank doesn't say whose price it is, it is that of the dearer currency. */
export function priceIn({
  offerCurrencyCode: sold,
  bidCurrencyCode: bought,
  targetRate: price,
  ...order
}: FutureOrder): ToldPrice {
  const dearer = unitOf({ baseCurrencyCode: sold, alternateCurrencyCode: bought }) ?? '';
  const unitCurrencyCode = order.unitCurrencyCode || dearer;
  return { unitCurrencyCode, priceCurrencyCode: unitCurrencyCode === bought ? sold : bought, price };
}

export const hasMatched = ({ rateAlertStatus }: PriceAlert): boolean =>
  rateAlertStatus.toUpperCase() === 'MATCHED';

/** Others have ended, and the customer need not see them. */
export const isOpenAlert = (alert: PriceAlert): boolean =>
  hasMatched(alert) || alert.rateAlertStatus.toUpperCase() === 'ACTIVE';
