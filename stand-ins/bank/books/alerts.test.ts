// @vitest-environment node
import Big from 'big.js';
import { expect, it, vi } from 'vitest';
import { addDays, today } from '#base/days';
import { usualMarket } from '../markets';
import { alertsOf, type AlertDetails } from './alerts';
import { openCustomers } from './customers';

const usualAmount = new Big(1000);

/**
 * Matches by the code alone, so the words that customers read can change without breaking a test.
 */
const refused = (code: string) => expect.objectContaining({ code });

it('watches an account once for the same thing, whichever way that is asked for', () => {
  const [customer] = openCustomers(usualMarket);
  if (!customer) throw new Error('Nobody banks here');
  const alerts = alertsOf(customer);
  // The alert set up at the start looks through the same kinds and watches just the first account
  // it finds, so everyday has to be that one. Sharing a single account is enough for a duplicate.
  const [everyday, savings] = customer.books.accounts('current', 'savings');
  if (!everyday || !savings) throw new Error('He has no accounts');
  const received = (...accounts: AlertDetails['accounts']) => ({ accounts, amount: usualAmount });

  // He has had this one from the start.
  expect(() => alerts.add('DepositReceived', received(savings, everyday))).toThrow(
    refused('DUPLICATE_ALERT'),
  );
  alerts.add('DepositReceived', received(savings));
  const [first] = alerts.list;
  // The savings alert is in the way now. An alert is not compared with itself, so the next change,
  // to everyday alone, goes through.
  expect(() => alerts.change(first?.id, received(everyday, savings))).toThrow(refused('DUPLICATE_ALERT'));
  alerts.change(first?.id, received(everyday));

  const cheque = (number: string) => ({
    accounts: [everyday],
    cheques: { number, isForFifteenDays: false },
  });
  // Cheque alerts on one account clash only if their numbers are equal, so 001190 is taken beside
  // 001184.
  alerts.add('CheckCleard', cheque('001184'));
  alerts.add('CheckCleard', cheque('001190'));
  expect(() => alerts.add('CheckCleard', cheque('001184'))).toThrow(refused('DUPLICATE_ALERT'));

  const type = alerts.type('DepositReceived');
  // Takes away both deposit alerts. The first true then adds one for all accounts, and the second
  // returns early; otherwise it would be refused as a duplicate.
  alerts.subscribe(type, false);
  alerts.subscribe(type, true);
  alerts.subscribe(type, true);
  const watched = alerts.list.filter((alert) => alert.type === type).map(({ accounts }) => accounts.length);
  expect(watched).toEqual([alerts.watchable(type).length]);
});

// An empty account list is refused as long as the customer has an account of a kind that the type
// watches, so he needs a card here, too.
it.each<[string, AlertDetails]>([
  ['LowBalance', { accounts: [], amount: usualAmount }],
  ['CCNearLimit', { accounts: [] }],
  ['MiniStatement', { accounts: [], frequency: 'hourly' }],
])('takes no %s that says too little', (code, details) => {
  const [customer] = openCustomers(usualMarket);
  if (customer) expect(() => alertsOf(customer).add(code, details)).toThrow(refused('BAD_ALERT'));
  // Fails the test if there is no customer, as the line above then checks nothing.
  expect.assertions(1);
});

it.each([
  ['CCBalanceExceeds', 'card'],
  ['MiniStatement', 'current'],
] as const)('tells by %s no more often than the customer wants', (code, kind) => {
  const [customer] = openCustomers(usualMarket);
  const [account] = customer?.books.accounts(kind) ?? [];
  if (!customer || !account) throw new Error('He has no account');
  const alerts = alertsOf(customer);
  const amount = code === 'CCBalanceExceeds' ? usualAmount : undefined;
  alerts.add(code, { accounts: [account], frequency: 'W', amount });
  // Told on day 0, he can be told again from day 7 on, so day 1 is too soon and two messages
  // remain. The card has to owe more than 1000 right after the first purchase, or the week would
  // begin later.
  for (const days of [0, 1, 7])
    customer.books.post({
      from: account,
      to: 'Juniper Coffee',
      amount: 50,
      description: 'Coffee',
      date: addDays(today(), days),
    });
  expect(alerts.messages.filter(({ type }) => type.code === code)).toHaveLength(2);
});

it('takes the amount of an alert for one in its own currency', () => {
  const [customer] = openCustomers(usualMarket);
  const dollars = customer?.books.accounts('savings').find(({ currency }) => currency === 'USD');
  if (!customer || !dollars) throw new Error('He has no dollars');
  const alerts = alertsOf(customer);
  const { currency } = usualMarket;
  // Without the currency, 1000 would mean dollars, and neither deposit would reach it.
  alerts.add('DepositReceived', { accounts: [dollars], amount: usualAmount, currency });
  // One is worth less, the other more.
  for (const amount of [5, 50])
    customer.books.post({ from: 'Kim Harper', to: dollars, amount, description: 'Dinner' });
  const told = alerts.messages.filter(({ account }) => account === dollars);
  // The news keeps the posting in dollars; the exchange serves only to compare it with the chosen
  // amount.
  expect(told).toMatchObject([{ news: { posting: { amount: new Big(50) } } }]);
});

it('tells of cheques for fifteen days, where the customer wants no more', () => {
  const [customer] = openCustomers(usualMarket);
  const [account] = customer?.books.accounts('current') ?? [];
  if (!customer || !account) throw new Error('He has no account');
  const alerts = alertsOf(customer);
  alerts.add('CheckCleard', { accounts: [account], cheques: { isForFifteenDays: true } });
  const isThere = () => alerts.isSubscribed(alerts.type('CheckCleard'));
  // Both days are worked out before the clock moves, or the second would be counted from the moved
  // day.
  const [lastDay, dayAfter] = [15, 16].map((days) => addDays(today(), days));
  vi.setSystemTime(`${lastDay}T12:00`);
  expect(isThere()).toBe(true);
  vi.setSystemTime(`${dayAfter}T12:00`);
  expect(isThere()).toBe(false);
  vi.useRealTimers();
});

it('reminds the customer of a card payment once, so many days before', () => {
  const [customer] = openCustomers(usualMarket);
  const [card] = customer?.books.accounts('card') ?? [];
  if (!customer || !card) throw new Error('He has no card');
  const alerts = alertsOf(customer);
  alerts.add('CCPaymentDue', { accounts: [card], daysBefore: '5' });
  for (const day of Array.from({ length: 25 }, (_, count) => addDays(today(), count))) {
    vi.setSystemTime(`${day}T12:00`);
    // A reminder comes only on the day exactly five days before the due date. Nothing notes that
    // it was given, so a second call on that day would repeat it.
    alerts.remind(usualMarket);
  }
  vi.useRealTimers();
  const told = alerts.messages.filter(({ type }) => type.code === 'CCPaymentDue');
  expect(told).toMatchObject([{ news: expect.stringMatching(/^At least RUB .* Platinum Card by /) }]);
});
