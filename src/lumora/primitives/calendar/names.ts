/** What the days and months of a calendar are called. */
export interface Names {
  /** Monday first. */
  readonly weekdays: readonly string[];
  readonly months: readonly string[];
  readonly spokenMonths: readonly string[];
}

/** The language's own names, in place of those that are not given. */
export function namesIn(locale: string, given: Partial<Names> = {}): Names {
  const named = (options: Intl.DateTimeFormatOptions, length: number, dateAt: (index: number) => Date) => {
    const words = new Intl.DateTimeFormat(locale.replace('_', '-'), options);
    return Array.from({ length }, (_, index) => words.format(dateAt(index)));
  };
  // That year began on a Monday.
  const months = given.months ?? named({ month: 'long' }, 12, (index) => new Date(2024, index));
  const weekdays = given.weekdays ?? named({ weekday: 'short' }, 7, (index) => new Date(2024, 0, 1 + index));
  return { months, weekdays, spokenMonths: given.spokenMonths ?? months };
}
