// @vitest-environment node
import Big from 'big.js';
import { afterEach, expect, it, vi } from 'vitest';
import { addDays, addMonths, today } from '#base/days';
import { marketNamed } from '../markets';
import { untilNextVisit } from '../sessions';
import { sum } from './amounts';
import { openBillsOf } from './bills';
import { openCustomers } from './customers';
import { depositsOf } from './deposits';
import { carryOutDue, followDays } from './due';
import { enrol, enrolmentsOf, paymentDays } from './enrolments';
import { fundAccountsOf, fundOrdersIn, plansIn, startPlan } from './fund-orders';
import { fundOf } from './funds';
import { bookPlan, chosenOf, lend, notYetDue, offersFor } from './instalments';
import { leftOf, overdueOf, purchasesOn } from './pay-later';
import { meansOf, payOutLoan, planOf } from './personal-loans';
import { pointsOf } from './points';
import type { Account } from './records';
import { type OrderType, placeOrder, stockOf } from './stocks';

afterEach(() => void vi.useRealTimers());

/**
 * Moves the faked date without firing timers, so nothing is carried out until the test asks for
 * it. The tests start at noon, so an hour of daylight saving cannot shift the day.
 */
const pass = (days: number) => vi.setSystemTime(Date.now() + days * 86_400_000);

it('makes planned payments, buys by savings plans and renews deposits on their day', () => {
  vi.useFakeTimers({ now: new Date('2026-03-02T12:00') });
  const customer = openCustomers(marketNamed('RU')).find(({ userId }) => userId === 'demo-wealth')!;
  const { books } = customer;
  const [everyday] = books.accounts('current');
  const account = books.accounts('investment').find((one) => plansIn(books, one).length > 0)!;
  const [deposit] = depositsOf(books);
  const [rent, worth] = [
    books.scheduled.find(({ description }) => description === 'Rent')!,
    books.balance(deposit!),
  ];
  // What he had ordered before the bank's first day lies ahead here.
  const lastOrder = () => fundOrdersIn(books, account).find(({ date }) => date <= today());
  // These are read before the clock moves, because carrying out what is due rewrites the payment's
  // date, the deposit's term and the plan's next day.
  const [due, until, buysOn] = [rent.date, deposit!.term.maturesOn, plansIn(books, account)[0]!.nextOn];

  pass(3);
  carryOutDue(customer);
  expect(rent.date).toBe(due);
  pass(10);
  carryOutDue(customer);
  // A repeating payment moves on by a month from its own due day, not from the day of the visit,
  // and its posting below bears the due day too.
  expect(rent.date).toBe(addMonths(due, 1));
  expect(books.postings(everyday!).find(({ description }) => description === 'Rent')).toMatchObject({
    date: due,
  });
  const { fund } = plansIn(books, account)[0]!;
  expect(lastOrder()).toMatchObject({ date: buysOn, status: 'EXECUTED', fund });

  // By then there is no money for the rent.
  everyday!.held = books.available(everyday!).times(10);
  pass(90);
  carryOutDue(customer);
  expect(customer.letters.map(({ code }) => code)).toContain('PAYMENT_FAILED');
  expect(lastOrder()).toMatchObject({ status: 'CANCELLED' });
  // The new term begins on the day the old one ended, although the visit comes later, and the
  // balance has grown because the interest stayed in the deposit.
  expect(deposit!.term.openedOn).toBe(until);
  expect(deposit!.term.maturesOn > addDays(today(), 90)).toBe(true);
  expect(books.balance(deposit!).gt(worth)).toBe(true);
});

it('lists by its day what was paid while the customer was away', () => {
  vi.useFakeTimers({ now: new Date('2026-03-02T12:00') });
  const market = marketNamed('RU');
  const customer = openCustomers(market).find(({ userId }) => userId === 'demo')!;
  const { books } = customer;
  const saved = books.openAccount({ kind: 'savings', name: 'High Yield Savings', currency: market.currency });
  books.post({ from: 'Quenlo', to: saved, amount: 36_500, description: '' });
  followDays(customer, market);
  pass(70);
  // Taking the list out with splice empties it first, so work that is queued while this loop runs
  // waits for the next visit instead of running here.
  for (const work of untilNextVisit(customer).splice(0)) work();
  // At 2.40% a year, from the day on which the money came.
  expect(books.postings(saved).at(-2)).toMatchObject({ date: '2026-03-31', amount: new Big(72) });
  const [account] = books.accounts('current');
  const days = books.postings(account!).map(({ date }) => date);
  const late = days.filter((day) => day > '2026-03-02');
  // An empty list would count as sorted, so there have to be some late postings before their order
  // says anything. Days compare correctly as text.
  expect(late.length).toBeGreaterThan(2);
  expect(late).toEqual(late.toSorted().toReversed());
});

it('makes payments in the order of their days, whichever was planned first', () => {
  vi.useFakeTimers({ now: new Date('2026-03-02T12:00') });
  const customer = openCustomers(marketNamed('RU'))[0]!;
  const { books } = customer;
  const from = books.accounts('current')[0]!;
  // Each payment takes everything available, so only the first one made can succeed.
  const amount = books.available(from);
  const plan = (to: string, days: number) => ({
    ...{ id: to, from, to, amount, description: '' },
    date: addDays(today(), days),
  });
  // Whatever was scheduled before is replaced, so that nothing else draws on the account. The
  // later payment stands first in the list to show that the list's order does not decide.
  books.scheduled.splice(0, Infinity, plan('Later', 2), plan('Earlier', 1));
  pass(3);
  carryOutDue(customer);
  expect(books.postings(from)[0]).toMatchObject({ counterpart: 'Earlier' });
});

it('names as the next day of a savings plan the one on which it buys, also after a short month', () => {
  vi.useFakeTimers({ now: new Date('2027-01-30T12:00') });
  const customer = openCustomers(marketNamed('RU')).find(({ userId }) => userId === 'demo-wealth')!;
  const { books } = customer;
  const [account] = fundAccountsOf(books, books.relationships[0]);
  const [cash] = books.accounts('current');
  const draft = { account: account!, cash: cash!, fund: fundOf('GLEQ'), amount: new Big(100) };
  const plan = startPlan(books, { ...draft, nextOn: '2027-01-31' });
  // This visit comes after the purchase of February, a month without a 31st.
  vi.setSystemTime(new Date('2027-03-01T12:00'));
  carryOutDue(customer);
  // Counting on from 28 February would give 28 March; the plan has to keep to the 31st on which it
  // began.
  expect(plan.nextOn).toBe('2027-03-31');
});

it('pays in one visit also what a deposit has earned since it was renewed', () => {
  vi.useFakeTimers({ now: new Date('2026-03-02T12:00') });
  const customer = openCustomers(marketNamed('RU')).find(({ userId }) => userId === 'demo-wealth')!;
  const { books } = customer;
  const [paidFrom, deposit] = [books.accounts('current')[0]!, depositsOf(books)[0]!];
  deposit.term = { ...deposit.term, interestPaid: 'monthly', paidFrom };
  const paidOn = addMonths(deposit.term.maturesOn, 1);
  // Interest is paid once its day is over, hence one day more. By then the deposit has matured,
  // been renewed and completed the first month of its new term, all within a single call.
  vi.setSystemTime(new Date(`${addDays(paidOn, 1)}T12:00`));
  carryOutDue(customer);
  const interest = books.postings(paidFrom).filter(({ description }) => description.startsWith('Interest'));
  expect(interest[0]?.date).toBe(paidOn);
});

it('takes orders for shares to the auction of their day, and ends others after their last one', () => {
  vi.useFakeTimers({ now: new Date('2026-03-06T12:00') });
  const customer = openCustomers(marketNamed('RU')).find(({ userId }) => userId === 'demo-wealth')!;
  const { books } = customer;
  const [account, cash] = [books.accounts('investment')[0]!, books.accounts('current')[0]!];
  const buy = (type: OrderType, price: number, goodTill = today()) =>
    placeOrder(books, {
      account,
      cash,
      stock: stockOf('NWND'),
      side: 'BUY',
      quantity: new Big(1),
      type,
      price: new Big(price),
      goodTill,
    });
  // The limits of 70 and 50 lie on either side of what the share trades at here, so the first
  // order can be filled and the other two cannot.
  const orders = [buy('A', 70), buy('A', 50), buy('L', 50, addDays(today(), 3))];
  const statuses = () => orders.map(({ status }) => status);

  // Nothing is decided while the day of the orders still runs.
  carryOutDue(customer);
  expect(statuses()).toEqual(['PENDING', 'PENDING', 'PENDING']);
  pass(1);
  carryOutDue(customer);
  expect(statuses()).toEqual(['EXECUTED', 'EXPIRED', 'PENDING']);
  // The trade bears the day of the order, though it is carried out on the day after.
  expect(orders[0]!.tradedOn).toBe('2026-03-06');
  // Now it is 10 March, one day past the last day of the third order, 9 March.
  pass(3);
  carryOutDue(customer);
  expect(statuses()).toEqual(['EXECUTED', 'EXPIRED', 'EXPIRED']);
  // Executed and expired orders alike must remove their entries from the account that pays.
  expect(cash.ordered.size).toBe(0);
});

it('keeps the money of a payment that is looked at first', () => {
  vi.useFakeTimers({ now: new Date('2026-03-02T12:00') });
  const customer = openCustomers(marketNamed('RU'))[0]!;
  const { books } = customer;
  const from = books.accounts('current')[0]!;
  const all = books.available(from);
  const amount = all.div(2).round(0);
  const payment = { id: '', from, to: 'Kim Harper', amount, description: '' };
  books.scheduled.push({ ...payment, date: addDays(today(), 1), isKept: true });
  // One more than what remains beside the kept payment. The account still holds enough for it, so
  // the refusal can only come from the money set aside.
  const tooMuch = all.minus(amount).plus(1);
  expect(() => books.post({ from, to: 'Somebody', amount: tooMuch, description: '' })).toThrow();
  pass(2);
  carryOutDue(customer);
  const paid = books.postings(from).find(({ counterpart }) => counterpart === 'Kim Harper');
  // Money that leaves an account is posted as a negative amount.
  expect(paid?.amount.toFixed()).toBe(amount.neg().toFixed());
});

it('settles a bill by what is planned for it, with its fee, unless that is deleted', () => {
  vi.useFakeTimers({ now: new Date('2026-03-02T12:00') });
  const market = marketNamed('PH');
  const customer = openCustomers(market).find(({ userId }) => userId === 'demo')!;
  const { books } = customer;
  const water = books.payees.find(({ nickname }) => nickname === 'Water')!;
  const isOpen = () => openBillsOf(customer, market, water).length > 0;
  const [from, [bill]] = [books.accounts('current')[0]!, openBillsOf(customer, market, water)];
  const plan = { id: '', from, to: water.name, description: '', date: addDays(today(), 1) };
  const planned = { ...plan, amount: bill!.amount, bill: bill!.barcode, fee: new Big(15) };

  books.scheduled.push(planned);
  // A planned payment that names the bill's barcode already counts as settling it, before any
  // money has moved.
  expect(isOpen()).toBe(false);
  books.scheduled.pop();
  expect(isOpen()).toBe(true);
  books.scheduled.push(planned);
  pass(2);
  carryOutDue(customer);
  // The plan is gone from the schedule after it was carried out, yet the bill must not open again:
  // from here on the payment itself has to settle it.
  expect([isOpen(), books.scheduled.includes(planned)]).toEqual([false, false]);
  // The fee is a posting of its own, made after the payment and dated with the planned day, not
  // the day of the visit.
  expect(books.postings(from)[0]).toMatchObject({ description: 'Payment fee', date: planned.date });
});

it('pays from a card on each day that was set, and takes the fee for all with the first', () => {
  vi.useFakeTimers({ now: new Date('2026-03-02T12:00') });
  const [customer] = openCustomers(marketNamed('SG'));
  const { books } = customer!;
  const [card] = books.accounts('card');
  // Enrolments that the customer already has would add payments and fees of their own to the card.
  for (const earlier of enrolmentsOf(customer!)) earlier.isCancelled = true;
  const first = addDays(today(), 2);
  const { id } = enrol(customer!, {
    card: card!,
    to: { kind: 'EPSCO', id: '', name: 'Summer School', details: [] },
    amount: new Big(100),
    scheduleType: 'WEEKLY',
    days: paymentDays('WEEKLY', first, addDays(first, 14)),
    feeOption: 'DISCOUNTED_LUMPSUM',
    remark: '',
    earns: { points: 7 },
  });
  const paid = () => books.postings(card!).filter(({ counterpart }) => counterpart === 'Summer School');
  const fees = () => books.postings(card!).filter(({ description }) => description === 'Service fee');
  // The card may have service fees from before, so the test compares counts.
  const feesBefore = fees().length;

  pass(2);
  carryOutDue(customer!);
  // The payment is made on its very day, and a second call on that day must not make it again.
  carryOutDue(customer!);
  expect(paid().map(({ date }) => date)).toEqual([first]);
  expect(fees().length).toBe(feesBefore + 1);
  pass(7);
  carryOutDue(customer!);
  expect(paid().map((one) => pointsOf(one, marketNamed('SG')).toNumber())).toEqual([7, 7]);
  // The lump sum was taken with the first payment, so the second day brings none.
  expect(fees().filter(({ date }) => date === addDays(first, 7))).toEqual([]);
  enrolmentsOf(customer!).find((one) => one.id === id)!.isCancelled = true;
  // The clock reaches the last day given to paymentDays, but the enrolment was cancelled before
  // it, so the count stays at two.
  pass(7);
  carryOutDue(customer!);
  expect(paid()).toHaveLength(2);
});

it('charges for instalments of a card payment from its day on, whenever he comes back', () => {
  vi.useFakeTimers({ now: new Date('2026-03-02T12:00') });
  const customer = openCustomers(marketNamed('SG'))[0]!;
  const furniture = enrolmentsOf(customer).find(({ instalments }) => instalments)!;
  // Cancels every enrolment but the furniture, which is expressly kept running.
  for (const one of enrolmentsOf(customer)) one.isCancelled = one !== furniture;
  pass(60);
  carryOutDue(customer);
  const charged = customer.books
    .postings(furniture.card)
    .filter(({ description }) => description === `Interest, ${furniture.to.name}`);
  // In sixty days one charge falls due, a month after the day of the payment itself. Counting from
  // the visit would date it wrongly.
  expect(charged.map(({ date }) => date)).toEqual([addMonths(furniture.days[0], 1)]);
});

it.each([
  ['loan', undefined],
  ['creditLine', true],
] as const)('pays back no more of a %s than is owed, and then stops', (kind, isInstalment) => {
  vi.useFakeTimers({ now: new Date('2026-03-02T12:00') });
  const customer = openCustomers(marketNamed('RU'))[0]!;
  const { books } = customer;
  const from = books.accounts('current')[0]!;
  const to = books.openAccount({ kind, name: 'Loan', currency: from.currency, limit: new Big(150) });
  books.post({ from: to, to: from, amount: '150', description: '' });
  // Of the 150 owed, the first week takes 100 and the second no more than the 50 left. Three
  // further weekly days pass within the thirty, so a plan that did not stop would overpay.
  const plan = { id: '', from, to, amount: new Big(100), description: '', repeats: 'weekly' } as const;
  const planned = { ...plan, date: addDays(today(), 1), isInstalment };
  books.scheduled.push(planned);
  pass(30);
  carryOutDue(customer);
  expect(books.balance(to).toFixed()).toBe('0');
  expect(books.scheduled).not.toContain(planned);
});

/** Of 100,000 for a year, by somebody who can pay it back. */
function borrow() {
  vi.useFakeTimers({ now: new Date('2026-03-02T12:00') });
  const market = marketNamed('RU');
  const customer = openCustomers(market).find(({ userId }) => userId === 'demo-accounts')!;
  const { books } = customer;
  const means = meansOf(books, market)!;
  const amount = new Big(100_000);
  const plan = planOf(means, amount, new Big(0), '12');
  payOutLoan(books, { means, amount, plan }, 'Another bank');
  // Without this money the payer might run short during the year, and instalments would fail for a
  // reason that these tests do not mean.
  books.post({ from: 'Another bank', to: means.payer, amount: 1_000_000, description: '' });
  return { customer, books, plan, payer: means.payer, loan: books.accounts('loan').at(-1)! };
}

it('takes with the last instalment of a loan what was missed before', () => {
  const { customer, books, payer, loan } = borrow();
  payer.status = 'locked';
  pass(40);
  carryOutDue(customer);
  // A locked account pays no instalment while interest is still charged, so more is owed than was
  // borrowed.
  expect(books.balance(loan).lt(-100_000)).toBe(true);
  payer.status = 'active';
  // 380 days after the start, the twelve months are over. The final instalment has to cover the
  // regular sum and whatever the locked account missed.
  pass(340);
  carryOutDue(customer);
  expect(books.balance(loan).toFixed()).toBe('0');
});

it('takes a loan back with all its interest, and ends with the last instalment', () => {
  const { customer, books, plan, loan } = borrow();
  // One visit has to work through a whole year, with interest and instalments in the order of
  // their days.
  pass(380);
  carryOutDue(customer);
  const paid = books.postings(loan).filter(({ description }) => description === 'Loan instalment');
  // The instalments must add up exactly to the total that was promised; a rounding difference
  // would leave a remainder on the loan.
  expect(sum(paid.map((one) => one.amount)).toFixed()).toBe(plan.total.toFixed());
  expect(books.balance(loan).toFixed()).toBe('0');
  expect(books.scheduled.filter(({ to }) => to === loan)).toEqual([]);
});

it('takes instalments on their days: from accounts all of them, from cards what they cost', () => {
  vi.useFakeTimers({ now: new Date('2026-03-02T12:00') });
  const customer = openCustomers(marketNamed('RU')).find(({ userId }) => userId === 'demo')!;
  const { books } = customer;
  const convert = (account: Account) => {
    const offer = chosenOf(offersFor('purchase', account, new Big(5000)), '6');
    bookPlan(books, offer, { references: [account.id], description: 'Piano' });
    return offer;
  };
  // Else he would owe nothing on his card before the last one.
  books.scheduled.splice(0);
  // Finds the postings of a plan by the end of their description, which bookPlan was given as
  // Piano.
  const taken = (account: Account) =>
    sum(
      books
        .postings(account)
        .filter((one) => one.description.endsWith(', Piano'))
        .map((one) => one.amount),
    );
  const [account, card] = [books.accounts('current')[0]!, books.accounts('card')[0]!];
  // The two expectations differ: the account pays back the purchase with its interest, while the
  // card is charged the interest alone.
  const [{ total }, { interest }] = [convert(account), convert(card)];
  // The first visit falls in the middle of the six months and the second after their end; the
  // third, on the same day, must take nothing more.
  pass(100);
  carryOutDue(customer);
  pass(100);
  carryOutDue(customer);
  carryOutDue(customer);
  expect([taken(account).neg().toFixed(), taken(card).neg().toFixed()]).toEqual([
    total.toFixed(),
    interest.toFixed(),
  ]);
});

it('charges nothing more for a loan on a card once the card owes nothing', () => {
  vi.useFakeTimers({ now: new Date('2026-03-02T12:00') });
  const customer = openCustomers(marketNamed('RU')).find(({ userId }) => userId === 'demo')!;
  const { books } = customer;
  const [account, card] = [books.accounts('current')[0]!, books.accounts('card')[0]!];
  lend(books, chosenOf(offersFor('loan', card, new Big(5000)), '24'), account);
  // Reads the plan anew at each call, since the same plan is looked at before and after the card
  // is paid.
  const left = () => notYetDue(books.plans.at(-1)!, today()).toFixed();
  expect(left()).toBe('5000');
  // What is owed stands as a negative balance, so its opposite pays the card off to zero. The plan
  // itself is not touched, yet nothing of it may remain to fall due.
  books.post({ from: account, to: card, amount: books.balance(card).neg(), description: 'Card payment' });
  expect(left()).toBe('0');
  pass(100);
  carryOutDue(customer);
  expect(books.postings(card).filter(({ description }) => description === 'Interest, Loan on card')).toEqual(
    [],
  );
});

it('collects what was bought to be paid later, but not what was late before', () => {
  vi.useFakeTimers({ now: new Date('2026-03-02T12:00') });
  const customer = openCustomers(marketNamed('RU')).find(({ userId }) => userId === 'demo-later')!;
  const { books } = customer;
  const [account] = books.accounts('payLater');
  const [table, skis] = purchasesOn(books, account!);
  // Read before the clock moves, as this is the part that must stay unpaid.
  const late = overdueOf(skis!);
  expect(late.gt(0)).toBe(true);
  pass(200);
  carryOutDue(customer);
  // What fell due during the 200 days is collected from both purchases. Of the skis exactly the
  // sum that was overdue at the start is left.
  expect([leftOf(table!).toFixed(), leftOf(skis!).toFixed()]).toEqual(['0', late.toFixed()]);
});
