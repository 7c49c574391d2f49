import { type Day, showDay } from '#base/days';

/** Days of bonds and their orders have two digits everywhere: "06 Jan 2027". */
export const showBondDay = (day: Day | undefined): string => showDay(day, 'DD MMM YYYY');
