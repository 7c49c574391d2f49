/** Personal loans: who can have one, or more on his own, and how they are paid out and back. */
import Big from 'big.js';
import { addMonths, dayNumberOf, today } from '#base/days';
import type { Market } from '../markets';
import { Refusal } from '../refusal';
import { rounded } from './amounts';
import type { Books, Party } from './books';
import { leastLoan } from './card-loans';
import { chosenOf, type Offer, offersFor, tooMuchForIncome } from './instalments';
import { collect, removePlan } from './planned';
import type { Account, Scheduled } from './records';

/** The bank lends to those whose salary comes here: so many of them, with what they owe already. */
const mostSalaries = 6;
/** Of what the salary leaves to him: up to here the bank asks nothing more, and up to there it lends at all. */
const shares = { atOnce: '0.3', atAll: '0.5' };

export interface Means {
  /** Gets the salary, and pays the instalments. */
  readonly payer: Account;
  readonly salary: Big;
  /** What he owes on. */
  readonly loan?: Account;
  readonly owed: Big;
  readonly least: Big;
  readonly most: Big;
}

const owedLoan = (books: Books): Account | undefined =>
  books.accounts('loan').find((loan) => books.balance(loan).lt(0));

function salaryOf(books: Books): Pick<Means, 'payer' | 'salary'> | undefined {
  for (const payer of books.accounts('current')) {
    const salary = books.postings(payer).find(({ description }) => description === 'Salary')?.amount;
    if (salary && payer.status === 'active') return { payer, salary };
  }
  return undefined;
}

/** Nothing where the bank has no loan for him. */
export function meansOf(books: Books, market: Market): Means | undefined {
  const found = salaryOf(books);
  if (!found) return undefined;
  const loan = owedLoan(books);
  const owed = loan ? books.balance(loan).neg() : new Big(0);
  const least = leastLoan(market);
  const most = rounded(found.salary.times(mostSalaries).minus(owed), found.payer.currency);
  return most.lt(least) ? undefined : { ...found, loan, owed, least, most };
}

/** Whoever has a loan can have more on it, but no second one. */
export type Kind = 'new' | 'topUp';

export function loanFor(books: Books, market: Market): Kind | undefined {
  const means = meansOf(books, market);
  return means && (means.loan ? 'topUp' : 'new');
}

/** On all that he then owes, the shortest first. `expenses` are what he has to pay each month anyway. */
export function plansFor({ payer, salary, owed, least, most }: Means, amount: Big, expenses: Big) {
  if (amount.lt(least) || amount.gt(most))
    throw new Refusal('BAD_LOAN', "We can't lend you this amount. Please choose another one.");
  const plans = offersFor('personalLoan', payer, owed.plus(amount)).filter(({ instalment }) =>
    instalment.lte(salary.minus(expenses).times(shares.atAll)),
  );
  if (plans.length === 0) throw tooMuchForIncome();
  return plans;
}

export const planOf = (means: Means, amount: Big, expenses: Big, months: unknown): Offer =>
  chosenOf(plansFor(means, amount, expenses), months);

/** The salary that the bank knows of is not much for it. */
export const needsProof = ({ salary }: Means, { instalment }: Offer): boolean =>
  instalment.gt(salary.times(shares.atOnce));

export interface PersonalLoan {
  readonly means: Means;
  readonly plan: Offer;
  readonly amount: Big;
}

/** Pays it out, has the instalments collected from then on, and gives the reference. */
export function payOutLoan(books: Books, { means, plan, amount }: PersonalLoan, to: Party): string {
  const { payer, loan: present } = means;
  const { currency } = payer;
  const loan = present ?? books.openAccount({ kind: 'loan', name: 'Personal Loan', currency, limit: amount });
  if (present) {
    present.limit = present.limit.plus(amount);
    // One instalment takes the place of the other.
    const isOfLoan = ({ to: paid, isInstalment }: Scheduled) => paid === present && isInstalment;
    for (const one of books.scheduled.filter(isOfLoan)) removePlan(books, one);
  }
  const description = present ? 'Loan top-up' : 'Loan paid out';
  // By itself, nothing more can be drawn from a loan that was paid out.
  const reference = books.post({ from: loan, to, amount, description, isCharge: true });
  const instalments: Scheduled = {
    id: books.newId(),
    from: payer,
    to: loan,
    amount: plan.instalment,
    description: 'Loan instalment',
    date: addMonths(today(), 1),
    repeats: 'monthly',
    monthDay: dayNumberOf(today()),
    times: plan.months,
    isInstalment: true,
    loan: { rate: plan.rate },
  };
  collect(books, instalments, loan);
  return reference;
}
