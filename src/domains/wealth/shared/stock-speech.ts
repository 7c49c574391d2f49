/** What a screen reader is told of shares: it reads codes letter by letter, and pauses at commas. */
export const spelt = (code: string): string => [...code].join(' , ');

/** "HK:00721" as "H , K 0 , 0 , 7 , 2 , 1". */
export const formatStockTickerAria = (ticker: string): string =>
  ticker.split(':').filter(Boolean).map(spelt).join(' ');

/** Words that the content may have in place of the usual ones. */
interface SpokenTexts {
  readonly aria_counting_units?: Readonly<Record<'K' | 'M' | 'B', string>>;
  readonly aria_value_not_available?: string;
}

const usual = { K: 'thousand', M: 'million', B: 'billion' } as const;

/** "USD 1.2M" as "U , S , D 1.2 million". */
export function formatMarketValueAria(
  value: string | undefined,
  {
    aria_counting_units: units = usual,
    aria_value_not_available: missing = 'not available',
  }: SpokenTexts = {},
): string {
  if (!value) return missing;
  return value
    .replace(/^[A-Z]{3}(?= )/, spelt)
    .replace(/(\d)([KMB])$/, (_, digit: string, unit: keyof typeof usual) => `${digit} ${units[unit]}`);
}
