import { type Day, showDay } from '#base/days';
import type { LumoraRules } from '#core/stores/global-config';

declare module '#core/stores/global-config' {
  interface LumoraRules {
    /** Which language the days of statements are in, where that is not the customer's own. */
    regionalDateFormatter?: { readonly dateFormatedLocale?: string };
    /** Statements have their days in other languages than English. */
    retailStatement?: { readonly isSupportedLocale?: boolean };
  }
}

/** The month of a statement. Who reads English finds it in English in every market. */
export function monthName(
  day: Day,
  locale: string,
  { regionalDateFormatter, retailStatement }: LumoraRules,
): string {
  const language = regionalDateFormatter?.dateFormatedLocale || locale;
  if (locale === 'en' || language === 'en' || !retailStatement?.isSupportedLocale)
    return showDay(day, 'MMMM YYYY');
  const format = { month: 'long', year: 'numeric', timeZone: 'UTC' } as const;
  return new Intl.DateTimeFormat(language.replace('_', '-'), format).format(new Date(day));
}
