/** What a screen reader is told of shares: it reads codes letter by letter, and pauses at commas. */
export const spelt = (code: string): string => [...code].join(' , ');

const units = { K: 'thousand', M: 'million', B: 'billion' } as const;

/** "USD 1.2M" as "U , S , D 1.2 million". */
export function formatMarketValueAria(value: string | undefined): string {
  if (!value) return 'not available';
  return value
    .replace(/^[A-Z]{3}(?= )/, spelt)
    .replace(/(\d)([KMB])$/, (_, digit: string, unit: keyof typeof units) => `${digit} ${units[unit]}`);
}
