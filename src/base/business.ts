/** The bank's business in one market. */
export interface Business {
  readonly bizCode: string;
  /** Two letters. */
  readonly bizCountryCode: string;
}

/** Codes that do not begin with their country. */
const countries: Readonly<Record<string, string>> = { VURIR: 'RU', VOROZ: 'UK' };

/** The business of a code; of the bank's home market when there is none or it can't be one. */
export function businessOf(code: string | null | undefined): Business {
  const bizCode = code && /^[A-Z]{5}$/.test(code) ? code : 'VURIR';
  return { bizCode, bizCountryCode: countries[bizCode] ?? bizCode.slice(0, 2) };
}
