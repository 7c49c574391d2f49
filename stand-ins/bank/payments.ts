/** What the bank holds to when money leaves the customer's hands, whichever road it takes. */
import type Big from 'big.js';
import { type Day, today } from '#base/days';
import type { Call, FormCall } from './answer';
import { moneyText, sum } from './books/amounts';
import type { Transfer } from './books/books';
import { signatureOf } from './books/certificates';
import type { Customer } from './books/customers';
import { exchange } from './books/prices';
import type { Account, Scheduled } from './books/records';
import { countsTowards, limitsOf, type LimitType } from './books/transfer-limits';
import content from './documents/globalData_Content_en.json' with { type: 'json' };
import { requireSignature } from './proofs';
import { Refusal } from './refusal';
import { remember } from './sessions';

export interface Payment extends Pick<Transfer, 'description' | 'received' | 'isPending'> {
  readonly from: Account;
  readonly to: Account | string;
  /** In the currency of the account that pays. */
  readonly amount: Big;
  /** The customer's daily limit for such payments to others. What he buys in a shop has none but his card's. */
  readonly limit?: LimitType;
}

interface Paid {
  readonly date: string;
  readonly payment: Payment;
  /** It leaves later, unless the customer deletes it. */
  readonly plan?: Scheduled;
}

const paid = remember((): Paid[] => []);
const paidToday = (customer: Customer) =>
  paid(customer).flatMap(({ date, payment, plan }) =>
    date === today() && (!plan || customer.books.scheduled.includes(plan)) ? [payment] : [],
  );

/** What he can pay in this way in a day, if this would be more. */
function limitBrokenBy(
  call: Call,
  payment: Payment,
  others: readonly Payment[] = paidToday(call.customer),
): Big | undefined {
  const { market } = call;
  return limitsOf(call).find(({ limitType, current }) => {
    const isCounted = ({ limit }: Payment) => limit !== undefined && countsTowards(limit, limitType);
    const alike = [...others, payment].filter(isCounted);
    const total = sum(alike.map((one) => exchange(one.amount, one.from.currency, market.currency)));
    return isCounted(payment) && total.gt(current);
  })?.current;
}

const transfers: readonly (LimitType | undefined)[] = [
  'DOMXFERONL',
  'FASTTRANDL',
  'SMEDAYCAS',
  'OVERSEADL',
  'ADHOC',
];
const isTransfer = ({ limit }: Payment) => transfers.includes(limit);

/** In yuan. */
const mostUnsigned = 5000;

/** Whoever has disabled his e-signature can't send others more than this in a day, in all ways together. */
function checkSigned(
  { customer }: Call,
  payment: Payment,
  others: readonly Payment[] = paidToday(customer),
): void {
  if (!signatureOf(customer).isDisabled || !isTransfer(payment)) return;
  const alike = [...others, payment].filter(isTransfer);
  const total = sum(alike.map(({ amount, from }) => exchange(amount, from.currency, 'CNY')));
  if (total.gt(mostUnsigned))
    throw new Refusal(
      'NO_ESIGNATURE',
      `Without an e-signature you can send others ${String(mostUnsigned)} CNY a day. You can enable it in the settings, under security.`,
    );
}

/** Of a later day, nothing is known yet. */
const paidOn = (customer: Customer, date: Day): readonly Payment[] =>
  date > today() ? [] : paidToday(customer);

export const isOverDay = (call: Call, payment: Payment, date = today()): boolean =>
  limitBrokenBy(call, payment, paidOn(call.customer, date)) !== undefined;

/** Refuses it with the word that the service has for this. Whoever plans payments says for which day. */
export function checkDay(call: Call, payment: Payment, code: string, date = today()): void {
  checkSigned(call, payment, paidOn(call.customer, date));
  if (isOverDay(call, payment, date))
    throw new Refusal(
      code,
      'This is more than your daily limit allows. You can change your limits in the settings, or ask us.',
    );
}

const overLimit = ({ market }: Call, limit: Big) =>
  new Refusal(
    'EXCEEDED_LIMITS',
    `You can pay ${moneyText(limit, market.currency, market)} a day in this way. You can change your limits in the settings, or ask us.`,
  );

/** Stops a payment for a later day, of which nothing is known yet, if it is more than can be paid in a day. */
export function checkPlanned(call: Call, payment: Payment): void {
  if (typeof payment.to !== 'string') return;
  checkSigned(call, payment, []);
  const limit = limitBrokenBy(call, payment, []);
  if (limit) throw overLimit(call, limit);
}

/**
 * Stops a payment to somebody else that looks like a second one of today's, unless the customer goes on by
 * `continueTransaction`, and one with which he would pay more than he can in a day.
 */
export function checkPayment(call: FormCall, payment: Payment): void {
  const { customer, fields } = call;
  const { to, amount } = payment;
  if (typeof to !== 'string') return;
  const isSimilar = paidToday(customer).some((one) => one.to === to && one.amount.eq(amount));
  if (isSimilar && fields['continueTransaction'] !== 'true')
    throw new Refusal('SIMILAR_PAYMENT', `You have paid the same amount to ${to} today already.`, {
      details: { transID: 'similarPayment' },
    });
  checkSigned(call, payment);
  const limit = limitBrokenBy(call, payment);
  if (limit) throw overLimit(call, limit);
}

/** Books it, and gives the reference. */
export function pay(call: FormCall, payment: Payment): string {
  checkPayment(call, payment);
  return payChecked(call, payment);
}

/** Books a payment for whoever has his own words for what can't be paid. */
export function payChecked(call: Call, payment: Payment): string {
  const reference = call.customer.books.post(payment);
  if (typeof payment.to === 'string') countToday(call, payment);
  return reference;
}

/** Towards the daily limits, also of what leaves the account later. */
export const countToday = ({ customer }: Call, payment: Payment, plan?: Scheduled): void =>
  void paid(customer).push({ date: today(), payment, plan });

/** From so much on, payments to somebody new are signed in the one market that has it so, in its own money. */
const leastToSign = Number(content.paymentTransmitContents.amount);

export function checkSignature(
  call: FormCall,
  payee: { readonly name: string; readonly number: string },
  amount: Big,
): void {
  if (!['DEVAR', 'VOROZ'].includes(call.market.legacyId) || amount.lt(leastToSign)) return;
  requireSignature(call, 'highvalue_transfer', {
    payeeName: payee.name,
    beneficiaryAccountId: payee.number,
  });
}
