import { lookUp } from '#base/words';

/**
 * The country of a bond's issuer.
 * @param names The market's own. What it doesn't name is called as in the customer's language.
 */
export function countryNamed(code: string, names: Readonly<Record<string, string>>, locale: string): string {
  const inLanguage = new Intl.DisplayNames(locale.replace('_', '-'), { type: 'region', fallback: 'code' });
  return lookUp(names, code, /^[A-Z]{2}$/.test(code) ? (inLanguage.of(code) ?? code) : code);
}
