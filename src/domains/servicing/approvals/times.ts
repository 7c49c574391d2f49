import { type Day, showDay } from '#base/days';
import { getDateString } from '#base/dates';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Days are written in digits: "03/05/2024". Elsewhere it is "05 Mar". */
    ifDateFormat?: boolean;
  }
}

const inDigits = 'MM/dd/yyyy';

/** "05 MAR, 02:07 PM" */
export const showMoment = (timestamp: string, ifDateFormat = false): string =>
  getDateString(timestamp, `${ifDateFormat ? inDigits : 'dd MMM'}, hh:mm a`).toUpperCase();

/** "05 Mar, 02:07 pm" */
export const showOrderTime = (timestamp: string, ifDateFormat = false): string =>
  `${getDateString(timestamp, ifDateFormat ? inDigits : 'dd MMM')}, ${getDateString(timestamp, 'hh:mm a').toLowerCase()}`;

/** "03/05/2024", in all markets. */
export const showDateInDigits = (day: Day): string => showDay(day, inDigits);
export const showDateOf = (timestamp: string): string => getDateString(timestamp, inDigits);
