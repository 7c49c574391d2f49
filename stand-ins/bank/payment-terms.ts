/** How customers pay loans, cards, bills and others: from any currency, at once, later, and repeatedly. */
import type Big from 'big.js';
import * as v from 'valibot';
import { addMonths, type Day, today } from '#base/days';
import type { ServiceCall } from './answer';
import { referenceFrom } from './books/books';
import { collect, nextOf } from './books/planned';
import { type Quote, quoteFor, takeQuote } from './books/quotes';
import type { Scheduled } from './books/records';
import { countToday, payChecked, type Payment } from './payments';
import { Refusal } from './refusal';

export interface Terms extends Pick<Scheduled, 'repeats' | 'times'> {
  readonly date: Day;
}

/** How many characters a payee can read. Banks abroad take few. */
export const longestMessage = { here: 70, abroad: 35 } as const;

type Parties = Pick<Quote, 'from' | 'to'>;

const pair = v.object({ sourceAccountId: v.string(), destinationAccountId: v.string() });

/** Between which accounts a call wants to move money. */
export const accountsIn = ({ body }: ServiceCall): v.InferOutput<typeof pair> => v.parse(pair, body);

const wish = v.object({
  amount: v.string(),
  transferCurrencyIndicator: v.picklist(['SOURCE_ACCOUNT_CURRENCY', 'DESTINATION_ACCOUNT_CURRENCY']),
});

/** The rate for what the customer is typing. */
export function rateFor(call: ServiceCall, parties: Parties): object {
  const { amount: sent, transferCurrencyIndicator: side } = v.parse(wish, call.body);
  return quoteFor(call, { ...parties, sent, isReceived: side === 'DESTINATION_ACCOUNT_CURRENCY' });
}

export const recurrence = v.object({
  frequency: v.picklist(['weekly', 'monthly']),
  noOfPayments: v.optional(v.pipe(v.number(), v.integer(), v.minValue(2), v.maxValue(60))),
});

/** Without a date, it is paid at once. */
export function termsOf(
  date?: Day,
  again?: v.InferOutput<typeof recurrence> | null,
  badDate = 'BAD_DATE',
): Terms {
  if (date !== undefined && (date <= today() || date > addMonths(today(), 12)))
    throw new Refusal(badDate, 'Please choose a day of the next twelve months.');
  return { date: date ?? today(), repeats: again?.frequency, times: again?.noOfPayments };
}

/** A day may have passed since the review. */
export const isDue = (date: Day): boolean => date <= today();

/** What was promised for a payment that is exchanged; nothing for any other. */
export function promisedFor(
  call: ServiceCall,
  { from, to, quoteId, date, repeats }: Parties & Terms & { readonly quoteId?: string },
) {
  if (from.currency === (typeof to === 'string' ? to : to.currency)) return undefined;
  if (!isDue(date) || repeats)
    throw new Refusal('NOT_LATER', 'From an account in another currency, you can pay today only.');
  return takeQuote(call, quoteId, from, to);
}

export const otherAmount = () =>
  new Refusal('BAD_AMOUNT', 'The rate was given for another amount.', { status: 400 });

/** What leaves the account, so that this much arrives. */
export function debitFor(call: ServiceCall, order: Parameters<typeof promisedFor>[1], received: Big): Big {
  const quote = promisedFor(call, order);
  if (quote && !quote.received.eq(received)) throw otherAmount();
  return quote?.amount ?? received;
}

/** Pays what is due, keeps what is still to come, and gives the reference. */
export function payAndPlan(
  call: ServiceCall,
  payment: Payment,
  { date, repeats, times }: Terms,
  plan: Pick<Scheduled, 'bill' | 'fee' | 'fields' | 'isKept' | 'isOfService' | 'payeeId'> = {},
): string {
  const { books } = call.customer;
  const { from, to, amount, description } = payment;
  const reference = isDue(date) ? payChecked(call, payment) : undefined;
  const next = isDue(date) ? nextOf({ repeats, times }, date) : { repeats, times, date };
  const id = books.newId();
  const planned = next && { id, from, to, amount, description, ...plan, ...next };
  if (planned && typeof to !== 'string' && to.kind === 'loan') collect(books, planned, to);
  else if (planned) books.scheduled.push(planned);
  if (planned?.isKept) countToday(call, payment, planned);
  return reference ?? referenceFrom('S', id);
}
