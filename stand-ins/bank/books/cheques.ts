/** Cheques that customers photograph, whichever pages they use. */
import type Big from 'big.js';
import { today } from '#base/days';
import type { Call } from '../answer';
import { Refusal } from '../refusal';
import { amountOf, atPricesOf, sum } from './amounts';
import type { Account, Posting } from './records';

/**
 * This text is also the mark by which isCheque knows a cheque among other postings. Another
 * posting with the same words would use up the allowance.
 */
const description = 'Cheque deposit';
/**
 * Asks for a PNG or JPEG header and at least 1000 base64 characters after it, so an empty or tiny
 * picture fails. What follows those isn't looked at.
 */
const picture = /^data:image\/(png|jpeg);base64,[\w+/]{1000}/;

export const isCheque = (posting: Posting): boolean => posting.description === description;

export const depositedCheques = ({ customer: { books } }: Call, account: Account) =>
  books.postings(account).filter(isCheque);

/** What the customer may still deposit today. */
export function chequeAllowance(call: Call): Big {
  const { customer, market } = call;
  // One allowance covers all current and savings accounts together, whichever of them the cheque
  // goes to. It counts by the day of the posting, so it is whole again on the next day.
  const used = customer.books
    .accounts('current', 'savings')
    .flatMap((account) => depositedCheques(call, account))
    .filter(({ date }) => date === today())
    .map(({ amount }) => amount);
  return atPricesOf(market, 200_000).minus(sum(used));
}

/**
 * Exactly what is left is still accepted: after cheques of 150,000 out of 200,000, 50,000 passes
 * and anything above it is refused.
 */
export function checkCheque(call: Call, sent: unknown): Big {
  const amount = amountOf(sent, call.market.currency);
  if (amount.gt(chequeAllowance(call)))
    throw new Refusal(
      'OVER_LIMIT',
      'This is more than you can still deposit by phone today. Please take the cheque to a branch.',
    );
  return amount;
}

interface Cheque {
  readonly account: Account;
  readonly amount: Big;
  readonly front: unknown;
  readonly back: unknown;
}

/** Gives the reference. The money can't be spent before the cheque has cleared. */
export function depositCheque(call: Call, { account, amount, front, back }: Cheque): string {
  // Checked again right before posting, since other cheques may have used up the allowance after
  // the amount was first accepted.
  checkCheque(call, amount);
  if (!picture.test(String(front)) || !picture.test(String(back)) || front === back)
    throw new Refusal('UNREADABLE', "We can't read your cheque. Please take both pictures again.");
  return call.customer.books.post({ from: 'Cheque', to: account, amount, description, isPending: true });
}
