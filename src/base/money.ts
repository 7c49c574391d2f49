/** Amounts of money as texts. Sums and roundings are exact decimals, never binary fractions. */
import Big from 'big.js';

/** How a market writes its money. */
export interface MoneyFormat {
  /** Currency code. */
  readonly currency: string;
  readonly symbol: string;
  readonly thousands: string;
  readonly decimal: '.' | ',';
}

const western = { thousands: ',', decimal: '.' } as const;

/** By country of the market. */
const formats: Readonly<Record<string, MoneyFormat>> = {
  AE: { currency: 'AED', symbol: 'AED', ...western },
  AU: { currency: 'AUD', symbol: '$', ...western },
  BH: { currency: 'BHD', symbol: 'BHD', ...western },
  CN: { currency: 'CNY', symbol: '¥', ...western },
  HK: { currency: 'HKD', symbol: 'HK$', ...western },
  ID: { currency: 'IDR', symbol: 'Rp', thousands: '.', decimal: ',' },
  PH: { currency: 'PHP', symbol: '₱', ...western },
  PL: { currency: 'PLN', symbol: 'zł', thousands: '\u00a0', decimal: ',' },
  RU: { currency: 'RUB', symbol: '₽', thousands: '\u00a0', decimal: ',' },
  SG: { currency: 'SGD', symbol: '$', ...western },
  TH: { currency: 'THB', symbol: '฿', ...western },
  TW: { currency: 'TWD', symbol: 'NT$', ...western },
  UK: { currency: 'GBP', symbol: '£', ...western },
};

const elsewhere: MoneyFormat = { currency: 'USD', symbol: '$', ...western };

export const moneyFormat = (country: string): MoneyFormat => formats[country] ?? elsewhere;

/** Currencies without the usual two decimals. */
const decimals: Readonly<Record<string, number>> = { BHD: 3, JPY: 0, KRW: 0, KWD: 3, OMR: 3, VND: 0 };

export const currencyDecimals = (currency: string): number => decimals[currency] ?? 2;

/**
 * The amount rounded to exactly that many decimals and grouped. The empty text counts as zero; a text that is
 * no amount stays as it is.
 */
export function formatAmount(amount: number | string, decimals: number, format: MoneyFormat): string {
  const decimal = toDecimal(amount === '' ? 0 : amount, format);
  if (decimal === undefined) return String(amount);
  const rounded = new Big(decimal).round(decimals, Big.roundHalfUp);
  return group((rounded.eq(0) ? rounded.abs() : rounded).toFixed(decimals), format);
}

/** What the customer is typing, grouped anew, its decimals as they are. What is no amount stays as it is. */
export function groupAmount(amount: number | string, format: MoneyFormat): string {
  const decimal = toDecimal(amount, format, true);
  return decimal === undefined ? String(amount) : group(decimal, format);
}

/** The number that an amount text stands for, with or without its currency; `NaN` when it stands for none. */
export const parseAmount = (amount: string, format: MoneyFormat): number =>
  Number(toDecimal(amount, format) ?? NaN);

/** "1,234.50 Hong Kong dollars", for screen readers. */
export function amountInWords(currency: string, amount: string, format: MoneyFormat, locale: string): string {
  const decimal = toDecimal(amount, format);
  if (decimal === undefined || !/^[A-Z]{3}$/.test(currency)) return `${currency} ${amount}`.trim();
  const digits = decimal.split('.')[1]?.length ?? 0;
  const words = new Intl.NumberFormat(locale.replace('_', '-'), {
    style: 'currency',
    currency,
    currencyDisplay: 'name',
    minimumFractionDigits: digits,
    maximumFractionDigits: digits,
  });
  return words.format(Number(decimal));
}

/** Digits with a point and nothing else, the decimals as they were. */
function toDecimal(amount: number | string, format: MoneyFormat, typed = false): string | undefined {
  if (typeof amount === 'number') return Number.isFinite(amount) ? new Big(amount).toFixed() : undefined;
  const text = amount.replace(/[^\d.,-]/g, '');
  const sign = decimalSign(text, format, typed);
  const [whole, fraction] = sign < 0 ? [text] : [text.slice(0, sign), text.slice(sign + 1)];
  const digits = whole.replace(/[.,]/g, '') + (fraction === undefined ? '' : `.${fraction}`);
  return /^-?(\d+\.?\d*|\.\d+)$/.test(digits) ? digits : undefined;
}

/**
 * Where the decimals begin, or -1. Servers send "1234.5" in every market, and some send "1,234.50": only a text
 * that the customer is typing surely has the market's own signs, whole groups or not.
 */
function decimalSign(text: string, { thousands }: MoneyFormat, typed: boolean): number {
  const last = Math.max(text.lastIndexOf('.'), text.lastIndexOf(','));
  const sign = text.charAt(last);
  if (text.includes('.') && text.includes(',')) return last;
  if (sign !== thousands) return text.indexOf(sign) === last ? last : -1;
  return sign === '.' && !typed && !/^-?[1-9]\d{0,2}(\.\d{3})+$/.test(text) ? last : -1;
}

function group(decimal: string, format: MoneyFormat): string {
  const [whole = '', ...fraction] = decimal.split('.');
  return [whole.replace(/\B(?=(\d{3})+$)/g, format.thousands), ...fraction].join(format.decimal);
}
