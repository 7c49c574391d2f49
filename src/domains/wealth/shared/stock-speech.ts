/** What a screen reader is told of shares: it reads codes letter by letter, and pauses at commas. */
export const spelt = (code: string): string => [...code].join(' , ');

/** Only the codes in it are spelt: "HK" as "H , K". */
export const readOut = (words: string): string => words.replace(/\b[A-Z]{2,}\b/g, (code) => spelt(code));

/** "HK:00721" as "H , K 0 , 0 , 7 , 2 , 1". */
export const formatStockTickerAria = (ticker: string): string =>
  ticker.split(':').filter(Boolean).map(spelt).join(' ');

/** In the market's language. */
interface SpokenTexts {
  readonly aria_counting_units: Readonly<Record<'K' | 'M' | 'B', string>>;
  readonly aria_value_not_available: string;
}

/** "USD 1.2M" as "U , S , D , 1.2 million". Hong Kong dollars are said as they stand. */
export function formatMarketValueAria(value: string | undefined, texts: SpokenTexts): string {
  if (!value) return texts.aria_value_not_available;
  if (value.includes('HKD')) return value;
  return value
    .replace(/^(CNY|SGD|USD)(?=\s)/, (currency) => `${spelt(currency)} ,`)
    .replace(
      /(\d)([KMB])$/,
      (_, digit: string, unit: keyof SpokenTexts['aria_counting_units']) =>
        `${digit} ${texts.aria_counting_units[unit]}`,
    );
}
