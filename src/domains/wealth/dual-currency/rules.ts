/** The rules of deposits in two currencies. */
import Big from 'big.js';
import { type Decimal, isPositive } from '#base/money';
import type { BellquayAccount, BellquayRelationship, OfferedRate, PairRates, TenorCode } from './records';

const usualCurrencies = ['USD', 'EUR', 'GBP', 'AUD', 'JPY', 'HKD', 'SGD'];

/** The usual ones first, then others for which the market has a word that begins so. */
export function currenciesNamed(texts: object, prefix: string): readonly string[] {
  const named = Object.keys(texts)
    .filter((key) => key.startsWith(prefix))
    .map((key) => key.slice(prefix.length));
  return [...new Set([...usualCurrencies, ...named.filter((code) => /^[A-Z]{3}$/.test(code))])];
}

const isTenor = (code: string): code is TenorCode => /^(?:WEEK|MONTH)_[1-9]\d*$/.test(code);

export const tenorIn = (code = ''): TenorCode | undefined => (isTenor(code) ? code : undefined);

export const isEligible = ({ verifyEntries }: BellquayRelationship): boolean =>
  verifyEntries?.every(({ successFlag }) => successFlag === true) === true;

export const isHindered = ({ verifyEntries = [] }: BellquayRelationship): boolean =>
  verifyEntries.some(({ successFlag }) => successFlag === false);

const noUmbrella = '0000000000';
const lookedAfter = ['JAN', 'POA'];

/** Without an umbrella account, a relationship has none for such deposits. */
export const hasUmbrella = (umbrellaAccountId = noUmbrella): boolean => umbrellaAccountId !== noUmbrella;

/** Those of the relationship from which such a deposit can be placed. */
export function getValidCHPS(relationship: BellquayRelationship): readonly BellquayAccount[] {
  if (!hasUmbrella(relationship.umbrellaAccountId)) return [];
  return relationship.accountDetails.filter(
    ({ productCode, relationshipType }) => productCode === 'CHPS' && !lookedAfter.includes(relationshipType),
  );
}

/** What keeps this amount from being placed from the account. */
export function faultIn(
  amount: Decimal | undefined,
  { minimumAmount, availableBalance }: BellquayAccount,
): 'tooLittle' | 'tooMuch' | undefined {
  if (!isPositive(amount) || (minimumAmount && new Big(amount).lt(minimumAmount))) return 'tooLittle';
  return availableBalance && new Big(amount).gt(availableBalance) ? 'tooMuch' : undefined;
}

export const ratesFor = (rates: PairRates | undefined, tenor?: TenorCode): readonly OfferedRate[] =>
  rates?.tenors.find(({ tenorCode }) => tenorCode === tenor)?.rates ?? [];

/** The one that is wanted, if it is on offer for these currencies. */
export const offeredTenor = (rates: PairRates | undefined, wanted: TenorCode): TenorCode =>
  rates?.tenors.find(({ tenorCode }) => tenorCode === wanted)?.tenorCode ??
  rates?.tenors[0]?.tenorCode ??
  wanted;

export type OwnField = 'strikePrice' | 'foreignExchangeChangePercentage' | 'interestRate';

interface Limits {
  readonly lower: Decimal;
  readonly upper: Decimal;
}

/** A strike price of the customer's own lies among those that are offered, and so do its distance and its interest. */
export function strikeAndDistanceLimit(options: readonly OfferedRate[], field: OwnField): Limits | undefined {
  const values = options
    .map(({ interestRate, currencyOptionDetails }) => ({ interestRate, ...currencyOptionDetails })[field])
    .toSorted((one, other) => new Big(one).cmp(other));
  const [lower, upper] = [values[0], values.at(-1)];
  return lower && upper && { lower, upper };
}

export const isWithin = (value: Decimal | undefined, limits?: Limits): boolean =>
  value !== undefined &&
  limits !== undefined &&
  new Big(value).gte(limits.lower) &&
  new Big(value).lte(limits.upper);
