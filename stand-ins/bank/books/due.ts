/** What has had its day while the customer was away: time deposits end, and planned payments are made. */
import type Big from 'big.js';
import { today } from '#base/days';
import { Refusal } from '../refusal';
import { untilNextVisit } from '../sessions';
import { markPaid } from './bills';
import type { Books } from './books';
import { type Customer, tellPayee, writeTo } from './customers';
import { endOf, type Tenor, tenorOf } from './deposit-rates';
import { type Deposit, depositsOf, interestAtMaturity } from './deposits';
import { payOn, takeDue } from './enrolments';
import { buyByPlan } from './fund-orders';
import { nextOf, removePlan } from './planned';
import { exchange } from './prices';
import type { Account, Scheduled } from './records';

/** From now on, all is done by the time that he signs on. */
export const followDays = (customer: Customer): void =>
  void untilNextVisit(customer).push(() => {
    carryOutDue(customer);
    followDays(customer);
  });

export function carryOutDue(customer: Customer): void {
  const { books } = customer;
  const isOver = (day: string) => day < today();
  for (const deposit of depositsOf(books))
    while (deposit.status !== 'closed' && isOver(deposit.term.maturesOn)) end(books, deposit);
  for (const payment of [...books.scheduled])
    while (books.scheduled.includes(payment) && isOver(payment.date)) make(customer, payment);
  for (const [day, enrolment] of takeDue(customer))
    orTell(customer, enrolment.to.name, () => payOn(day, books, enrolment));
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
      description: 'Interest',
      date,
    });
  if (payee) {
    books.post({ from: deposit, to: payee, amount: books.balance(deposit), description, date });
    deposit.status = 'closed';
  } else {
    const tenor = (term.renewedFor ?? tenorOf(term)) as Tenor;
    deposit.term = { ...term, openedOn: date, maturesOn: endOf(date, tenor) };
  }
}

function make(customer: Customer, payment: Scheduled): void {
  const { books } = customer;
  const { from, to, description, date, bill, fee, payeeEmail } = payment;
  const amount = stillWanted(books, payment);
  const next = amount.gt(0) ? nextOf(payment, date) : undefined;
  if (next) Object.assign(payment, next);
  else removePlan(books, payment);
  if (amount.lte(0) || buyByPlan(books, payment, date)) return;
  orTell(customer, description, () => {
    books.post({ from, to, amount, description, date });
    if (fee?.gt(0))
      books.post({ from, to: 'Quenlo', amount: fee, description: 'Payment fee', date, isCharge: true });
    if (bill) markPaid(customer, { barcode: bill });
    tellPayee(customer, payeeEmail, description);
  });
}

/** Nobody pays back more of a loan than he owes. */
function stillWanted(books: Books, { from, to, amount }: Scheduled): Big {
  if (typeof to === 'string' || to.kind !== 'loan') return amount;
  const owed = exchange(books.balance(to).neg(), to.currency, from.currency);
  return owed.lt(amount) ? owed : amount;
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
