import { addDays, type Day, daysBetween, saturday, sunday, weekdayOf } from '#base/days';

/** Both included. Where the bank doesn't say on which days there is trade, it is on these. */
export const weekdaysBetween = (first: Day, last: Day): readonly Day[] =>
  Array.from({ length: daysBetween(first, last) + 1 }, (_, count) => addDays(first, count)).filter(
    (day) => ![saturday, sunday].includes(weekdayOf(day)),
  );
