/** What has had its day while the customer was away: deposits end, ordered certificates begin, planned payments are made, instalments collected. */
import Big from 'big.js';
import { bankTime } from '#base/bank-time';
import { addDays, addMonths, type Day, today } from '#base/days';
import type { Market } from '../markets';
import { Refusal } from '../refusal';
import { untilNextVisit } from '../sessions';
import { alertsOf } from './alerts';
import { rounded } from './amounts';
import { settle } from './arrivals';
import { markPaid } from './bills';
import type { Books } from './books';
import { subscriptionOf } from './card-bundles';
import { payBack } from './card-offers';
import { repaymentsDue } from './card-repayments';
import { begunOrdersIn, carryOutOrder } from './certificates-of-deposit';
import { repliesDue } from './corporate-actions';
import { type Customer, tellPayee, writeTo } from './customers';
import { endOf, type Tenor, tenorOf } from './deposit-rates';
import { rateAfterRenewal } from './deposit-offers';
import { certificatesOf, type Deposit, depositsOf, interestAtMaturity, payInterest } from './deposits';
import { payBackDeals } from './dual-currency';
import { payOn, takeDue } from './enrolments';
import { buyByPlan } from './fund-orders';
import { isOwedThere, isPaidBack, scheduleOf } from './instalments';
import { collectionsDue } from './mandates';
import { collectInstalment } from './pay-later';
import { payHolders } from './paid-by-issuers';
import { isOld } from './past';
import { nextOf, removePlan } from './planned';
import { expirePoints } from './points';
import { exchange } from './prices';
import type { Account, InstalmentPlan, Scheduled } from './records';
import { keepMonths, paySavers } from './savings-booster';
import { closeOrders } from './stocks';
import { activateAddOnCards } from './supplementary-cards';

/** From now on, all is done by the time that he signs on: day by day, so that nothing is paid by money that came later. */
export function followDays(customer: Customer, market: Market): void {
  const since = today();
  untilNextVisit(customer).push(() => {
    const last = today();
    for (let [day, before] = [since, since]; day <= last; [day, before] = [addDays(day, 1), day])
      asOn(day, () => {
        carryOutDue(customer);
        for (const { name, collect } of [
          ...collectionsDue({ customer, market }, before),
          ...repaymentsDue(customer, market, before),
        ])
          orTell(customer, name, collect);
        for (const { name, carryOut } of repliesDue(customer, before)) orTell(customer, name, carryOut);
        payBack(customer.books, market, before);
        paySavers(customer, market);
        keepMonths(customer, market);
        if (day > before) alertsOf(customer).remind(market);
      });
    followDays(customer, market);
  });
}

/** Whoever asks for the day meanwhile hears this one. */
function asOn(day: Day, work: () => void): void {
  const { told, at } = bankTime;
  Object.assign(bankTime, { told: day, at: Date.now() });
  try {
    work();
  } finally {
    Object.assign(bankTime, { told, at });
  }
}

const isOver = (day: string) => day < today();

export function carryOutDue(customer: Customer): void {
  const { books } = customer;
  // First: money that an order has kept can pay for what follows.
  closeOrders(books);
  settle(books);
  for (const account of books.accounts('current', 'savings')) paySalary(books, account);
  payInterest(books);
  for (const deposit of [...depositsOf(books), ...certificatesOf(books)])
    while (deposit.status !== 'closed' && isOver(deposit.term.maturesOn)) {
      end(books, deposit);
      // A renewed one may have earned some since.
      payInterest(books);
    }
  payBackDeals(books);
  payHolders(customer);
  for (const order of begunOrdersIn(books))
    orTell(customer, order.certificate.name, () => carryOutOrder(books, order));
  for (let payment = firstDue(books); payment; payment = firstDue(books)) make(customer, payment);
  for (const [day, enrolment] of takeDue(customer))
    orTell(customer, enrolment.to.name, () => payOn(day, books, enrolment));
  // After these payments: they may have begun plans.
  for (const plan of books.plans) collectFor(customer, plan);
  for (const card of books.accounts('card')) {
    // Asking for a bundle renews it.
    subscriptionOf(books, card);
    expirePoints(card);
    activateAddOnCards(card);
  }
}

/** It goes on as before. */
function paySalary(books: Books, to: Account): void {
  const last = books.postings(to).find(({ description }) => description === 'Salary');
  if (!last || !isOld(books, to)) return;
  const { counterpart: from, amount, description } = last;
  for (let date = addMonths(last.date, 1); isOver(date); date = addMonths(date, 1))
    books.post({ from, to, amount, description, date });
}

/** Pays it out, or lets it go on: its interest stays in it, unless another account gets that. */
function end(books: Books, deposit: Deposit): void {
  const { term, name: description } = deposit;
  const { maturesOn: date, payOutTo, interestTo } = term;
  const stillOpen = (account?: Account) => (account?.status === 'closed' ? undefined : account);
  const payee = stillOpen(payOutTo);
  const interest = interestAtMaturity(books, deposit);
  const to = (payee ? undefined : stillOpen(interestTo)) ?? deposit;
  if (interest.gt(0))
    books.post({
      from: 'Quenlo',
      to,
      amount: exchange(interest, deposit.currency, to.currency),
      description: `Interest, ${description}`,
      date,
    });
  if (payee) {
    books.post({ from: deposit, to: payee, amount: books.balance(deposit), description, date });
    deposit.status = 'closed';
  } else {
    const tenor = (term.renewedFor ?? tenorOf(term)) as Tenor;
    const rate = rateAfterRenewal(books, deposit, tenor);
    deposit.term = { ...term, rate, isNewMoney: undefined, openedOn: date, maturesOn: endOf(date, tenor) };
  }
}

/** What a later one would take is still there for it. */
const firstDue = ({ scheduled }: Books): Scheduled | undefined =>
  scheduled.filter(({ date }) => isOver(date)).sort((one, other) => one.date.localeCompare(other.date))[0];

function make(customer: Customer, payment: Scheduled): void {
  const { books } = customer;
  const { from, to, received, description, date, bill, fee, payeeEmail, references } = payment;
  chargeInterest(books, payment);
  const amount = stillWanted(books, payment);
  const next = amount.gt(0) ? nextOf(payment, date) : undefined;
  if (next) Object.assign(payment, next);
  else removePlan(books, payment);
  if (amount.lte(0)) return;
  orTell(customer, description, () => {
    if (buyByPlan(books, payment, date)) return;
    const isWhole = amount.eq(payment.amount);
    const reference = books.post({ from, to, amount, ...(isWhole && { received }), description, date });
    references?.push(reference);
    if (fee?.gt(0))
      books.post({ from, to: 'Quenlo', amount: fee, description: 'Payment fee', date, isCharge: true });
    if (bill) markPaid(customer, { barcode: bill });
    tellPayee(customer, payeeEmail, description);
  });
}

/** Of a month: for what is still owed on a loan, or as much as was agreed with the payment. */
function chargeInterest(books: Books, { to, date, loan, interest }: Scheduled): void {
  if (typeof to === 'string') return;
  const monthly = loan && books.balance(to).neg().times(loan.rate).div(1200);
  const amount = monthly ? rounded(monthly, to.currency) : interest;
  if (amount?.gt(0))
    books.post({ from: to, to: 'Quenlo', amount, description: 'Interest', date, isCharge: true });
}

/**
 * Nobody pays back more of a loan than he owes, and from a credit line no more is collected. The last instalment of a
 * loan takes all of that, with what was missed.
 */
function stillWanted(
  books: Books,
  { from, to, times, loan, amount, isInstalment }: Omit<Scheduled, 'id' | 'date' | 'description'>,
): Big {
  if (typeof to === 'string' || !(to.kind === 'loan' || isInstalment)) return amount;
  const { currency } = typeof from === 'string' ? to : from;
  const owed = exchange(books.balance(to).neg(), to.currency, currency);
  const isLast = loan !== undefined && times === 1;
  return isLast || owed.lt(amount) ? owed : amount;
}

/**
 * Of what is owed there already, only the interest is new. Cards ask for the rest in their statements, and a credit line
 * has it from the customer's account, or from his other bank where he has none here.
 */
function collectFor(customer: Customer, plan: InstalmentPlan): void {
  const { books } = customer;
  const { card: from, description, openFrom } = plan;
  const payer = from.kind === 'creditLine' ? (books.accounts('current')[0] ?? 'Another bank') : undefined;
  plan.openFrom = today();
  if (from.status === 'closed') return;
  const isOwed = isOwedThere(plan);
  const what = `${isOwed ? 'Interest' : 'Instalment'}, ${description}`;
  const due = scheduleOf(plan).filter(({ dueOn }) => dueOn >= openFrom && isOver(dueOn));
  for (const { dueOn: date, amount: whole, interest } of due) {
    // Perhaps by the one before.
    if (isPaidBack(plan, date)) break;
    const amount = isOwed ? interest : whole;
    if (from.payLater) orTell(customer, description, () => collectInstalment(books, plan, date));
    else if (amount.gt(0))
      books.post({ from, to: 'Quenlo', amount, description: what, date, isCharge: true });
    if (!payer) continue;
    const payment = { from: payer, to: from, description: `Instalment, ${description}`, date };
    const wanted = stillWanted(books, { ...payment, amount: whole, isInstalment: true });
    orTell(customer, description, () => books.post({ ...payment, amount: wanted }));
  }
}

/** What can't be paid is not paid later: the customer hears why. */
function orTell(customer: Customer, payment: string, pay: () => void): void {
  try {
    pay();
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    writeTo(customer, customer.contact.email, 'PAYMENT_FAILED', { payment, why: error.message });
  }
}
