/**
 * Money has two notations: the bank's, which is the same everywhere, and the market's, which customers see and
 * type. Each has its type and its reader, and whoever holds a text knows which of the two it is. Sums and
 * comparisons are those of `Big`, never of binary fractions.
 */
import Big from 'big.js';
import { hasValue, noValue } from './text';

declare const notation: unique symbol;

/** An exact amount as the bank takes it: "-1234.50". */
export type Decimal = string & { readonly [notation]: 'bank' };

/** An amount as the market writes it: "-1 234,50". */
export type Written = string & { readonly [notation]: 'market' };

/** An amount as a reply has it: a number, or a text with or without grouping commas. Nobody reckons with it as it is. */
export interface UnreadAmount {
  readonly [notation]: 'unread';
  toString(): string;
}

/** An amount of a reply or of a sum, which may be missing. What is `Written` is not one. */
export type BankAmount =
  number | Big | (string & { readonly [notation]?: 'bank' }) | UnreadAmount | null | undefined;

export interface Signs {
  readonly thousands: string;
  readonly decimal: string;
}

/** How a market writes its money, in every generation, for showing and for typing. */
export interface MoneyFormat extends Signs {
  /** Currency code. */
  readonly currency: string;
  /** What stands before an amount at home: its code, but where everybody writes dollars. */
  readonly symbol: string;
}

const western: Signs = { thousands: ',', decimal: '.' };
const continental: Signs = { thousands: '.', decimal: ',' };

/** By country of the market. */
const formats: Readonly<Record<string, MoneyFormat>> = {
  AE: { currency: 'AED', symbol: 'AED', ...western },
  AU: { currency: 'AUD', symbol: '$', ...western },
  BH: { currency: 'BHD', symbol: 'BHD', ...western },
  CN: { currency: 'CNY', symbol: 'CNY', ...western },
  HK: { currency: 'HKD', symbol: 'HKD', ...western },
  ID: { currency: 'IDR', symbol: 'IDR', ...continental },
  MY: { currency: 'MYR', symbol: 'MYR', ...western },
  PH: { currency: 'PHP', symbol: 'PHP', ...western },
  PL: { currency: 'PLN', symbol: 'PLN', thousands: '\u00a0', decimal: ',' },
  RU: { currency: 'RUB', symbol: 'RUB', thousands: '\u00a0', decimal: ',' },
  SG: { currency: 'SGD', symbol: '$', ...western },
  TH: { currency: 'THB', symbol: 'THB', ...western },
  TW: { currency: 'TWD', symbol: 'TWD', ...western },
  UK: { currency: 'GBP', symbol: 'GBP', ...western },
};

const elsewhere: MoneyFormat = { currency: 'USD', symbol: '$', ...western };

export const moneyFormat = (country: string): MoneyFormat => formats[country] ?? elsewhere;

/** Currencies without the usual two decimals. */
const whole = new Set('BIF CLP DJF GNF ISK JPY KMF KRW PYG RWF UGX VND VUV XAF XOF XPF'.split(' '));
const inThousandths = new Set('BHD IQD JOD KWD LYD OMR TND'.split(' '));

export const currencyDecimals = (currency: string): number =>
  whole.has(currency) ? 0 : inThousandths.has(currency) ? 3 : 2;

/** Reads what the bank sends: "1234.5", "1,234.50", "1.0E7" or a number. Its decimal sign is always the point. */
export function readDecimal(amount: BankAmount): Decimal | undefined {
  const text = String(amount ?? '').trim();
  return read(/^-?\d+(\.\d+)?e[+-]?\d{1,2}$/i.test(text) ? new Big(text).toFixed() : text, western);
}

/**
 * Reads what a customer has typed or pasted. The signs of other markets count too, unless they leave a doubt:
 * "12.50" is clear everywhere, "1.250" is not.
 */
export function readTyped(typed: string | null | undefined, signs: Signs): Decimal | undefined {
  const text = typed?.trim() ?? '';
  const isInDoubt = /^\D?[1-9]\d{0,2}[.,]\d{3}$/.test(text);
  return read(text, signs) ?? (isInDoubt ? undefined : (read(text, western) ?? read(text, continental)));
}

/** Whether the text is an amount in the market's notation, and differs from the bank's by that. */
export const isWritten = (text: string, signs: Signs): boolean => (read(text, signs) ?? text) !== text;

/** Nothing is cut out: a text with a letter in it, or with groups that are not thousands, is no amount. */
function read(text: string, { thousands, decimal }: Signs): Decimal | undefined {
  const [, sign, unsigned = ''] = /^([-−+]?)(.*)$/s.exec(text) ?? [];
  const [whole = '', fraction = '', ...more] = unsigned.split(decimal);
  const grouped = (thousands ? whole.replaceAll(thousands, ' ') : whole).replace(/\s/g, ' ');
  const isAmount = /^(\d*|[1-9]\d{0,2}( \d{3})+)$/.test(grouped) && /^\d*$/.test(fraction);
  if (!isAmount || more.length > 0 || whole + fraction === '') return undefined;
  const digits = grouped.replaceAll(' ', '').replace(/^0+/, '') || '0';
  return `${sign && sign !== '+' ? '-' : ''}${digits}${fraction && `.${fraction}`}` as Decimal;
}

/** More than nothing. */
export const isPositive = (amount: Decimal | undefined): amount is Decimal =>
  amount !== undefined && new Big(amount).gt(0);

/** What can't be 0, such as a rate or a limit: by that, the bank says that there is none. */
export function readPositive(amount: BankAmount): Decimal | undefined {
  const told = readDecimal(amount);
  return isPositive(told) ? told : undefined;
}

/** An amount that is held against others, or added to them. One of no known currency goes with any. */
export interface Money {
  readonly amount: Decimal | Big | undefined;
  readonly currency: string | undefined;
}

/** Nothing where nobody can tell: an amount is missing, or they are in two currencies. */
export function isMoreThan(one: Money, other: Money): boolean | undefined {
  const isAlike = !one.currency || !other.currency || one.currency === other.currency;
  return isAlike && one.amount && other.amount ? new Big(one.amount).gt(other.amount) : undefined;
}

/** A sum for each currency, in the order in which they come. Missing amounts count for nothing. */
export function totalsOf(all: readonly Money[]): readonly { currency: string; amount: Decimal }[] {
  const sums = new Map<string, Big>();
  for (const { currency = '', amount = '0' } of all)
    sums.set(currency, new Big(amount).plus(sums.get(currency) ?? 0));
  return Array.from(sums, ([currency, sum]) => ({ currency, amount: sum.toFixed() as Decimal }));
}

export const decimalsOf = (amount: Decimal): number => amount.split('.')[1]?.length ?? 0;

export const groupDigits = (digits: string, { thousands }: Signs): string =>
  digits.replace(/\B(?=(\d{3})+$)/g, thousands);

/**
 * The bank's amount for the customer's eyes: grouped, and rounded to exactly that many decimals, by default to as
 * many as it has. What is no amount stays as it is.
 */
export function showAmount(amount: BankAmount, signs: Signs, decimals?: number): Written {
  const decimal = readDecimal(amount);
  if (!decimal) return ((typeof amount === 'string' && amount.trim()) || noValue) as Written;
  const places = decimals ?? decimalsOf(decimal);
  const rounded = new Big(decimal).round(places, Big.roundHalfUp);
  const [whole = '', ...fraction] = (rounded.eq(0) ? rounded.abs() : rounded).toFixed(places).split('.');
  return [groupDigits(whole, signs), ...fraction].join(signs.decimal) as Written;
}

/** A figure behind its currency: "HKD 1,234.50". No line of a page ends between the two. Without a figure, there is none. */
export const withCurrency = (currency: string, figure: string): Written =>
  (currency && hasValue(figure) ? `${currency}\u00a0${figure}` : figure) as Written;

/** Such a text for the bank, the phone or the analytics, who know only the usual blank behind a currency. */
export const withPlainBlanks = (text: string): string =>
  text.replace(/([A-Z]{3}|\$)\u00a0(?=[-−+]?\d)/g, '$1 ');

/** The other way round: a text in which the bank has written amounts, for the customer's eyes. */
export const withFirmBlanks = (text: string): string =>
  text.replace(/\b([A-Z]{3}) (?=[-−+]?\d)/g, '$1\u00a0');

/** The bank's amount with its currency; without one the amount alone. What is no amount has no currency. */
export function showWithCurrency(
  currency: string | null | undefined,
  amount: BankAmount,
  signs: Signs,
): Written {
  const written = showAmount(amount, signs, currencyDecimals(currency ?? ''));
  return currency && readDecimal(amount) ? withCurrency(currency, written) : written;
}

/** "12.50%"; what is no number has no sign either. Some pages have the sign among their texts. */
export const showPercent = (percent: BankAmount, signs: Signs, decimals?: number, sign = '%'): string =>
  showAmount(percent, signs, decimals) + (readDecimal(percent) ? sign : '');

/** In a list of what has moved an account or a card, money that has come bears a plus: "RUB +64 000,00". */
export const showMoved = (written: string, amount: BankAmount): string =>
  Number(readDecimal(amount)) > 0 ? written.replace(/(?=\d)/, '+') : written;

/** A large figure that the bank has cut short: its "1.2M" is "1,2M" elsewhere. */
export const showShort = (figure: string, { decimal }: Signs): string => figure.replace('.', decimal);

/** "1,234.50 Hong Kong dollars", for screen readers. */
export function amountInWords(currency: string, amount: Decimal, locale: string): string {
  const words = new Intl.NumberFormat(locale.replace('_', '-'), {
    style: 'currency',
    currency,
    currencyDisplay: 'name',
    minimumFractionDigits: decimalsOf(amount),
    maximumFractionDigits: decimalsOf(amount),
  });
  return words.format(Number(amount));
}
