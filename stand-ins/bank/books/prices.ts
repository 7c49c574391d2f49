/** What currencies and securities are worth, the same for everybody who asks. */
import Big from 'big.js';
import { Refusal } from '../refusal';
import { rounded } from './amounts';

/** What a US dollar buys. */
export const rates: Readonly<Record<string, string>> = {
  AED: '3.6725',
  AUD: '1.52',
  CNY: '7.15',
  EUR: '0.92',
  GBP: '0.78',
  HKD: '7.8',
  IDR: '16200',
  JPY: '150',
  MYR: '4.4',
  PHP: '57',
  RUB: '90',
  SGD: '1.34',
  THB: '34',
  TWD: '32',
  USD: '1',
};

/**
 * An entry does not hold its own code, which is only the key in the table, so whoever needs both
 * has to carry the code along. Prices are kept as decimal text, so that Big reads them exactly as
 * written and no binary fraction creeps in; they have to go through new Big before any sum is done
 * with them.
 */
export interface Security {
  /**
   * priceOf does not look at this: it multiplies price by quantity for every kind. As bonds and
   * certificates are priced per 100, their quantity has to count hundreds. A nominal 5000 of
   * CITY31 is a quantity of 50, and 50 times 98.75 makes 4937.50 USD.
   */
  readonly kind: 'fund' | 'stock' | 'bond' | 'deposit';
  readonly name: string;
  /**
   * The one that the price is quoted in. It has to be a key of rates as well, or priceOf ends in a
   * refusal from exchange.
   */
  readonly currency: string;
  /** Of one unit. */
  readonly price: string;
}

/** By code. */
export const securities: Readonly<Record<string, Security>> = {
  GLEQ: { kind: 'fund', name: 'Global Equity Fund', currency: 'USD', price: '24.18' },
  ASIN: { kind: 'fund', name: 'Asian Income Fund', currency: 'USD', price: '10.42' },
  WTEC: { kind: 'fund', name: 'World Technology Fund', currency: 'USD', price: '38.65' },
  HLTH: { kind: 'fund', name: 'Healthy Ageing Fund', currency: 'USD', price: '17.9' },
  CLNE: { kind: 'fund', name: 'Clean Energy Fund', currency: 'EUR', price: '9.36' },
  EUDV: { kind: 'fund', name: 'European Dividend Fund', currency: 'EUR', price: '14.22' },
  FRNT: { kind: 'fund', name: 'Frontier Markets Fund', currency: 'USD', price: '6.84' },
  GLBD: { kind: 'fund', name: 'Global Bond Fund', currency: 'USD', price: '11.07' },
  SHBD: { kind: 'fund', name: 'Short-Term Bond Fund', currency: 'USD', price: '10.15' },
  BALN: { kind: 'fund', name: 'Balanced World Fund', currency: 'USD', price: '15.48' },
  HKEQ: { kind: 'fund', name: 'Hong Kong Equity Fund', currency: 'HKD', price: '52.3' },
  SGIN: { kind: 'fund', name: 'Singapore Income Fund', currency: 'SGD', price: '1.284' },
  USMM: { kind: 'fund', name: 'US Dollar Money Market Fund', currency: 'USD', price: '10.31' },
  HKMM: { kind: 'fund', name: 'Hong Kong Dollar Money Market Fund', currency: 'HKD', price: '10.54' },
  SGMM: { kind: 'fund', name: 'Singapore Dollar Money Market Fund', currency: 'SGD', price: '1.062' },
  GLEQD: { kind: 'fund', name: 'Global Equity Fund, paying out', currency: 'USD', price: '19.06' },
  BALND: { kind: 'fund', name: 'Balanced World Fund, paying out', currency: 'USD', price: '12.71' },
  NWND: { kind: 'stock', name: 'Northwind Energy', currency: 'USD', price: '61.35' },
  '00721': { kind: 'stock', name: 'Harbour Ferries', currency: 'HKD', price: '38.6' },
  '03316': { kind: 'stock', name: 'Lantern Bay Toys', currency: 'HKD', price: '0.485' },
  '08042': { kind: 'stock', name: 'Harbour Ferries Call Warrant', currency: 'HKD', price: '1.32' },
  JUNI: { kind: 'stock', name: 'Juniper Coffee', currency: 'USD', price: '24.6' },
  MQH: { kind: 'stock', name: 'Merlin Quay Hotels', currency: 'SGD', price: '2.14' },
  MRDN: { kind: 'stock', name: 'Meridian Software', currency: 'USD', price: '148.2' },
  GRNW: { kind: 'stock', name: 'Greenway Health', currency: 'USD', price: '54.1' },
  SUNF: { kind: 'stock', name: 'Sunfield Panels', currency: 'USD', price: '0.94' },
  '601207': { kind: 'stock', name: 'Yangtze Locks', currency: 'CNY', price: '12.48' },
  '000635': { kind: 'stock', name: 'Southern Looms', currency: 'CNY', price: '8.15' },
  '13316': { kind: 'stock', name: 'Harbour Ferries Put Warrant', currency: 'HKD', price: '0.64' },
  '51721': { kind: 'stock', name: 'Harbour Ferries Bull Contract', currency: 'HKD', price: '0.455' },
  '52721': { kind: 'stock', name: 'Harbour Ferries Bear Contract', currency: 'HKD', price: '0.38' },
  WRLD: { kind: 'stock', name: 'World Shares ETF', currency: 'USD', price: '112.4' },
  CLNP: { kind: 'stock', name: 'Clean Power ETF', currency: 'USD', price: '17.35' },
  TEC2: { kind: 'stock', name: 'Technology Twice Daily ETF', currency: 'USD', price: '38.2' },
  '02815': { kind: 'stock', name: 'Hong Kong Shares ETF', currency: 'HKD', price: '24.8' },
  SDIV: { kind: 'stock', name: 'Singapore Dividend ETF', currency: 'SGD', price: '1.08' },
  TBND: { kind: 'stock', name: 'Treasury Bonds ETF', currency: 'USD', price: '94.2' },
  VALT: { kind: 'stock', name: 'Gold in the Vault ETF', currency: 'USD', price: '41.7' },
  '02831': { kind: 'stock', name: 'Asian Technology ETF', currency: 'HKD', price: '15.62' },
  '02867': { kind: 'stock', name: 'Largest of China ETF', currency: 'HKD', price: '31.24' },
  '03157': { kind: 'stock', name: 'Asian Bonds ETF', currency: 'HKD', price: '104.5' },
  '03198': { kind: 'stock', name: 'City Property ETF', currency: 'HKD', price: '8.94' },
  SBDS: { kind: 'stock', name: 'Singapore Bonds ETF', currency: 'SGD', price: '1.02' },
  SBIG: { kind: 'stock', name: 'Singapore Shares ETF', currency: 'SGD', price: '3.46' },
  APTY: { kind: 'stock', name: 'Asian Property ETF', currency: 'SGD', price: '0.915' },
  ASEQ: { kind: 'stock', name: 'Asian Shares ETF', currency: 'USD', price: '7.35' },
  // Of a bond, what 100 of it cost.
  CITY31: { kind: 'bond', name: 'City Transit 4.25% 2031', currency: 'USD', price: '98.75' },
  FERN29: { kind: 'bond', name: 'Fernhill Water 3.5% 2029', currency: 'USD', price: '99.4' },
  FERN27: { kind: 'bond', name: 'Fernhill Water 3.5% 2027', currency: 'USD', price: '99.92' },
  TUNL34: { kind: 'bond', name: 'Harbour Tunnel 2.9% 2034', currency: 'HKD', price: '91.15' },
  NORD30: { kind: 'bond', name: 'Nordlys Bank 5.1% 2030', currency: 'EUR', price: '102.6' },
  NORDPP: { kind: 'bond', name: 'Nordlys Bank 7.25% Perpetual', currency: 'USD', price: '97.3' },
  NWND33: { kind: 'bond', name: 'Northwind Energy 6.4% 2033', currency: 'USD', price: '95.85' },
  SUNF32: { kind: 'bond', name: 'Sunfield Panels 8.75% 2032', currency: 'USD', price: '88.2' },
  MQH28: { kind: 'bond', name: 'Merlin Quay Hotels 4% 2028', currency: 'SGD', price: '100.35' },
  GRNW45: { kind: 'bond', name: 'Greenway Health 5.5% 2045', currency: 'USD', price: '101.1' },
  CITY28: { kind: 'bond', name: 'City Transit Zero Coupon 2028', currency: 'USD', price: '93.6' },
  MRDN29: { kind: 'bond', name: 'Meridian Software Floating 2029', currency: 'USD', price: '100.05' },
  // Of a certificate of deposit, too.
  CD12M: { kind: 'deposit', name: 'Nordlys Bank, 12 months', currency: 'USD', price: '100.35' },
  CD6M: { kind: 'deposit', name: 'Fernhill Bank, 6 months', currency: 'USD', price: '100' },
  MRCD12: { kind: 'deposit', name: 'Meridian Trust, 12 months', currency: 'USD', price: '100' },
  FHCD3: { kind: 'deposit', name: 'Fernhill Bank, 3 months', currency: 'USD', price: '100' },
  HSCD6: { kind: 'deposit', name: 'Harbour Savings Bank, 6 months', currency: 'HKD', price: '100' },
  NBCD24: { kind: 'deposit', name: 'Nordlys Bank, 24 months', currency: 'EUR', price: '100' },
  TSCD36: { kind: 'deposit', name: 'Tidewater Savings, 36 months', currency: 'USD', price: '100' },
  TSCD9: { kind: 'deposit', name: 'Tidewater Savings, 9 months', currency: 'SGD', price: '100' },
};

/**
 * Looks up rates and securities alike, so an unknown currency is refused with the same code and
 * words as an unknown security. Callers get a value for certain and need no check for undefined.
 */
function listed<T>(table: Readonly<Record<string, T>>, code: string): T {
  // Only the table's own keys count. Without hasOwn, a code such as "constructor" would find what
  // every object inherits and pass as an entry. Case matters, too: "usd" is not found.
  const found = Object.hasOwn(table, code) ? table[code] : undefined;
  if (!found) throw new Refusal('NOT_TRADED', `The bank does not trade in "${code}".`);
  return found;
}

/**
 * Codes of digits have to stay text with their leading zeros: "00721" is listed, "721" is refused.
 * The entry is the one in the table, not a copy.
 */
export const security = (code: string): Security => listed(securities, code);

/**
 * Goes by way of the dollar, as both rates say what one dollar buys: 100 EUR in HKD are 100 × 7.8
 * / 0.92, about 847.83. It multiplies before it divides, because Big cuts off a quotient that
 * doesn't end, and the multiplication would enlarge that error. The result is rounded for the
 * target currency even where both are the same, so amounts exchanged one by one may add up to
 * slightly more or less than their sum exchanged at once.
 */
export const exchange = (amount: Big, from: string, to: string): Big =>
  rounded(amount.times(listed(rates, to)).div(listed(rates, from)), to);

/** What one unit of a currency buys of another. */
export const rateBetween = (from: string, to: string): Big =>
  new Big(listed(rates, to)).div(listed(rates, from));

/**
 * The value of a whole holding in whatever currency the caller asks for. An unknown code is
 * refused by security, an unknown currency by exchange, and a quantity of zero gives zero.
 */
export function priceOf(code: string, quantity: Big, inCurrency: string): Big {
  const { price, currency } = security(code);
  // Multiplies first, so that rounding happens once, on the whole value. 1000 of "03316" at 0.485
  // HKD are 485 HKD, or 62.18 USD; a single unit rounded to 0.06 USD beforehand would have made
  // 60.
  return exchange(new Big(price).times(quantity), currency, inCurrency);
}
