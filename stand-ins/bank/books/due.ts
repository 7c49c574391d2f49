/** What has had its day while the customer was away: time deposits end, and planned payments are made. */
import { today } from '#base/days';
import { Refusal } from '../refusal';
import { untilNextVisit } from '../sessions';
import { markPaid } from './bills';
import type { Books } from './books';
import { type Customer, writeTo } from './customers';
import { endOf, type Tenor, tenorOf } from './deposit-rates';
import { type Deposit, depositsOf, interestAtMaturity } from './deposits';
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
  const { from, to, amount, description, date, bill, fee } = payment;
  const next = nextOf(payment, date);
  if (next) Object.assign(payment, next);
  else removePlan(books, payment);
  if (buyByPlan(books, payment, date)) return;
  try {
    books.post({ from, to, amount, description, date });
    if (fee)
      books.post({ from, to: 'Quenlo', amount: fee, description: 'Payment fee', date, isCharge: true });
    if (bill) markPaid(customer, { barcode: bill });
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    writeTo(customer, customer.contact.email, 'PAYMENT_FAILED', { payment: description, why: error.message });
  }
}
