/** On which days the statements of cards close: once a month. */
import { addMonths, type Day, today } from '#base/days';
import { fromFirstDay } from './first-day';

/** Six days before the bank started, so that there is one to pay. All others are counted from it: the 31st comes back. */
const first = fromFirstDay(-6);

/** Of the latest statement, or of one so many months before. */
export function closing(monthsAgo: number): Day {
  let months = 0;
  while (addMonths(first, months) < today()) months++;
  while (addMonths(first, months) >= today()) months--;
  return addMonths(first, months - monthsAgo);
}
