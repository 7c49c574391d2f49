/*
 * Writes timestamps and days as the corner shows them, and puts together the line on an order's
 * status. That line drops its empty parts, so a status without a text leaves no stray comma. Order
 * times are formatted in two pieces because only "PM" is to be lowered, not the month.
 */
import { type Day, showDay } from '#base/days';
import { getDateString } from '#base/dates';
import type { TransactionItem } from './items';
import { type Texts, textFor } from './texts';

/**
 * Merges the flag into the shared interface, so it is typed wherever that one is used.
 */
declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Days are written in digits: "03/05/2024". Elsewhere it is "05 Mar". */
    ifDateFormat?: boolean;
  }
}

/**
 * Month first: "03/05/2024" is the fifth of March.
 */
const inDigits = 'MM/dd/yyyy';

/** "05 MAR, 02:07 PM" */
export const showMoment = (timestamp: string, ifDateFormat = false): string =>
  getDateString(timestamp, `${ifDateFormat ? inDigits : 'dd MMM'}, hh:mm a`).toUpperCase();

/** "05 Mar, 02:07 pm" */
export const showOrderTime = (timestamp: string, ifDateFormat = false): string =>
  `${getDateString(timestamp, ifDateFormat ? inDigits : 'dd MMM')}, ${getDateString(timestamp, 'hh:mm a').toLowerCase()}`;

/** "03/05/2024", in all markets. */
export const showDateInDigits = (day: Day): string => showDay(day, inDigits);
/**
 * Takes a timestamp, where showDateInDigits takes a Day.
 */
export const showDateOf = (timestamp: string): string => getDateString(timestamp, inDigits);

/** How an order stands, and since when: "Approved, 05 MAR, 02:07 PM". */
export const statusOf = (
  { jointAccount, transaction, orderDetails }: TransactionItem,
  texts: Texts,
  ifDateFormat?: boolean,
): string =>
  [
    textFor(texts, 'TC_Txt_TransactionStatus_', transaction.transactionPostingStatus),
    jointAccount?.isPartiallyApproved ? texts.Txt_PartiallyApproved : '',
    showMoment(orderDetails.documentStatusUpdateTimeStamp, ifDateFormat),
  ]
    .filter(Boolean)
    .join(', ');
