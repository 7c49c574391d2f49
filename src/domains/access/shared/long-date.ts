/*
 * Writes a date out in English, with the day's ending chosen by Intl's ordinal plural rules.
 */
import { getDateString } from '#base/dates';

const endings: Readonly<Partial<Record<Intl.LDMLPluralRule, string>>> = { one: 'st', two: 'nd', few: 'rd' };
const rules = new Intl.PluralRules('en', { type: 'ordinal' });

/** "January 5th, 1990", as the sign-on server wants a birthday. */
export function longDate(date: Date): string {
  const day = date.getDate();
  // 23 is "few" and gets rd; 11 is "other", which has no entry, hence th.
  const ending = endings[rules.select(day)] ?? 'th';
  return `${getDateString(date, 'MMMM')} ${day}${ending}, ${date.getFullYear()}`;
}
