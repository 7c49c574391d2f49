import { type Day, saturday, sunday, weekdayOf } from '#base/days';
import { daysFrom } from './calendar-options';

/** Both included. Where the bank doesn't say on which days there is trade, it is on these. */
export const weekdaysBetween = (first: Day, last: Day): readonly Day[] =>
  daysFrom(first, last).filter((day) => ![saturday, sunday].includes(weekdayOf(day)));
