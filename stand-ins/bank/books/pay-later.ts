/** Accounts that pay for purchases at once, and are paid back in equal parts without interest. */
import Big from 'big.js';
import { type Day, today } from '#base/days';
import { atLeastNothing, rounded, sum } from './amounts';
import { ownBank } from './banks';
import { type Books, notYours, type Party } from './books';
import { nextNumber } from './card-print';
import { bookPlan, chosenOf, type Instalment, offersFor, scheduleOf } from './instalments';
import type { Account, InstalmentPlan, PayLater } from './records';

export const newTerms = (cardNumber: string): PayLater => ({
  isSeen: false,
  securityCode: securityCodeOf(cardNumber),
  months: 3,
});

const securityCodeOf = (cardNumber: string) =>
  String((Number(cardNumber.slice(-6)) * 7) % 1000).padStart(3, '0');

export function termsOf({ payLater }: Account): PayLater {
  if (!payLater) throw notYours();
  return payLater;
}

/** The old card is blocked, and one with another number takes its place. */
export function replaceCard(account: Account): void {
  account.number = nextNumber(account.number);
  termsOf(account).securityCode = securityCodeOf(account.number);
}

/** Of each purchase, whatever its price. */
export const feeFor = ({ limit, currency }: Account): Big => rounded(limit.div(1000), currency);

interface Purchase {
  readonly shop: string;
  readonly amount: Big;
  readonly months: number;
  readonly date: string;
}

export function buyLater(books: Books, account: Account, { shop, amount, months, date }: Purchase) {
  const fee = feeFor(account);
  const references = [
    books.post({ from: account, to: shop, amount, description: shop, date }),
    books.post({ from: account, to: 'Quenlo', amount: fee, description: 'Processing fee', date }),
  ];
  const offer = chosenOf(offersFor('payLater', account, amount.plus(fee), date), String(months));
  return bookPlan(books, offer, { references, description: shop });
}

/** In months, as requests have them. */
export const tenors: readonly string[] = ['3', '6', '12'];

/** The latest first. */
export const purchasesOn = ({ plans }: Books, account: Account): readonly InstalmentPlan[] =>
  plans.filter(({ card }) => card === account).reverse();

interface Due extends Instalment {
  /** What of it is not paid yet. */
  readonly open: Big;
  readonly status: 'PAID' | 'OVERDUE' | 'DUE';
}

/** Those that were paid before a longer plan began stay as they were. */
function instalmentsOf(plan: InstalmentPlan): readonly Instalment[] {
  const { paidBefore = [], amount, months } = plan;
  const rest = { ...plan, amount: amount.minus(sum(paidBefore)), months: months - paidBefore.length };
  const amounts = [...paidBefore, ...scheduleOf(rest).map((one) => one.amount)];
  return scheduleOf(plan).map((one, place) => ({ ...one, amount: amounts[place] ?? one.amount }));
}

/** What was paid covers the oldest instalments first. */
export function dueOf(plan: InstalmentPlan): readonly Due[] {
  let rest = plan.repaid ?? new Big(0);
  return instalmentsOf(plan).map((one) => {
    const open = atLeastNothing(one.amount.minus(rest));
    rest = rest.minus(one.amount.minus(open));
    const status = open.eq(0) ? 'PAID' : one.dueOn < today() ? 'OVERDUE' : 'DUE';
    return { ...one, open, status };
  });
}

export const leftOf = (plan: InstalmentPlan): Big => sum(dueOf(plan).map(({ open }) => open));

export const overdueOf = (plan: InstalmentPlan): Big =>
  sum(dueOf(plan).map(({ open, status }) => (status === 'OVERDUE' ? open : new Big(0))));

/** Longer plans than the present one, for those who are not behind. */
export const longerFor = (plan: InstalmentPlan) =>
  leftOf(plan).eq(0) || overdueOf(plan).gt(0)
    ? []
    : offersFor('payLater', plan.card, plan.amount, plan.bookedOn).filter(
        ({ months }) => months > plan.months,
      );

/** Divides what is left anew. What was paid counts as instalments of the new plan. */
export function spread(plan: InstalmentPlan, months: unknown): void {
  const offer = chosenOf(longerFor(plan), months);
  const paid = dueOf(plan).filter(({ status }) => status === 'PAID');
  Object.assign(plan, { months: offer.months, paidBefore: paid.map(({ amount }) => amount) });
}

/** An account of the customer's here, or one with another bank. */
export function payerOf(books: Books, account: Account): Party {
  const { debit } = termsOf(account);
  const own = books
    .accounts('current', 'savings')
    .find(({ number }) => debit?.branch === ownBank.branch && number === debit.number);
  return own ?? debit?.bankName ?? 'Another bank';
}

/** From the account that the customer has connected. Without one it becomes overdue. */
export function collectInstalment(books: Books, plan: InstalmentPlan, day: Day): void {
  const open = dueOf(plan).find(({ dueOn }) => dueOn === day)?.open;
  if (open?.gt(0) && termsOf(plan.card).debit) repay(books, plan, open, day);
}

/** Gives the reference of the payment. */
export function repay(books: Books, plan: InstalmentPlan, amount: Big, date?: string): string {
  const from = payerOf(books, plan.card);
  const reference = books.post({
    from,
    to: plan.card,
    amount,
    description: `Instalment, ${plan.description}`,
    date,
  });
  plan.repaid = amount.plus(plan.repaid ?? 0);
  return reference;
}
