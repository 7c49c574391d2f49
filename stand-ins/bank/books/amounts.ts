/** Amounts as requests have them, as replies carry them, and as customers read them. */
import Big from 'big.js';
import { type BankAmount, currencyDecimals, readTyped, showAmount } from '#base/money';
import type { Market } from '../markets';
import { Refusal } from '../refusal';

/** Takes a figure from a request: digits with at most a point, above zero. Nothing that was formatted for show. */
export function plainDecimal(sent: unknown, decimals: number): Big {
  const text =
    typeof sent === 'string' || typeof sent === 'number' || sent instanceof Big ? String(sent) : '';
  const figure = /^\d+(\.\d+)?$/.test(text) ? new Big(text) : undefined;
  if (!figure?.gt(0) || !figure.round(decimals).eq(figure))
    throw new Refusal('BAD_AMOUNT', 'The bank cannot read this amount.', { status: 400 });
  return figure;
}

export const amountOf = (sent: unknown, currency: string): Big =>
  plainDecimal(sent, currencyDecimals(currency));

/** Of a field that goes out as the customer sees it: "1 234,50". In another notation it may be another amount. */
export function writtenAmountOf(sent: unknown, { money, currency: own }: Market, currency = own): Big {
  const amount = readTyped(String(sent), money);
  return amountOf(amount && showAmount(amount, money) === sent ? amount : undefined, currency);
}

interface Filled {
  readonly market: Market;
  readonly fields: Readonly<Record<string, string>>;
}

/** The call with the amount of its form as the bank has it. */
export const withAmountRead = <Call extends Filled>(call: Call): Call => {
  const { AMOUNT, CURRENCYOPTIONS } = call.fields;
  if (!AMOUNT) return call;
  const amount = writtenAmountOf(AMOUNT, call.market, CURRENCYOPTIONS);
  return { ...call, fields: { ...call.fields, AMOUNT: amount.toFixed() } };
};

/** To the currency's smallest coin. */
export const rounded = (amount: Big, currency: string): Big => amount.round(currencyDecimals(currency));

/** A figure of the first market, at the prices and in the money of this one. */
export const atPricesOf = (
  { priceLevel, currency }: Pick<Market, 'priceLevel' | 'currency'>,
  figure: Big | number,
): Big => rounded(new Big(figure).times(priceLevel), currency);

/** An amount as replies carry it: "1234.50". */
export const decimalText = (amount: Big, currency: string): string =>
  amount.toFixed(currencyDecimals(currency));

/** As customers read it: "RUB 1 234,50". */
export const moneyText = (amount: BankAmount, currency: string, { money }: Pick<Market, 'money'>): string =>
  `${currency} ${showAmount(amount, money, currencyDecimals(currency))}`;

export const sum = (amounts: readonly Big[]): Big => amounts.reduce((all, one) => all.plus(one), new Big(0));

export const smallest = (...amounts: readonly Big[]): Big =>
  amounts.reduce((one, other) => (other.lt(one) ? other : one));
export const largest = (...amounts: readonly Big[]): Big =>
  amounts.reduce((one, other) => (other.gt(one) ? other : one));

export const atLeastNothing = (amount: Big): Big => largest(new Big(0), amount);
