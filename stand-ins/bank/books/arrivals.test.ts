// @vitest-environment node
import { afterEach, expect, it, vi } from 'vitest';
import { marketNamed } from '../markets';
import { openCustomers } from './customers';
import { carryOutDue } from './due';

afterEach(() => void vi.useRealTimers());

it('clears a cheque and settles a sale of shares after two working days, and what another bank sends by the next visit', () => {
  // The weekend has to lie within the days counted, or working days could not be told from
  // calendar days.
  const friday = new Date('2026-03-06T12:00');
  vi.useFakeTimers({ now: friday });
  const customer = openCustomers(marketNamed('SG')).find(({ userId }) => userId === 'demo')!;
  const { books } = customer;
  const to = books.accounts('current')[0]!;
  // The descriptions decide the waiting time. The second matches because it names the counterpart,
  // Elsewhere, after "Sale of", and the third fits no rule and so waits 0 days.
  const sent = ['Cheque deposit', 'Sale of Elsewhere', 'Transfer from your own account'].map((description) =>
    books.post({ from: 'Elsewhere', to, amount: 100, description, isPending: true }),
  );
  // The days count from Friday and have to rise from call to call, since a posting that has
  // settled does not become pending again.
  const pendingAfter = (days: number) => {
    vi.setSystemTime(friday.getTime() + days * 86_400_000);
    carryOutDue(customer);
    const pending = books.postings(to).filter(({ isPending }) => isPending);
    return sent.map((reference) => pending.some((one) => one.reference === reference));
  };
  expect(pendingAfter(0)).toEqual([true, true, false]);
  // Three days on it is Monday. Saturday and Sunday don't count, which makes one working day of
  // the two needed; Tuesday is the second.
  expect(pendingAfter(3)).toEqual([true, true, false]);
  expect(pendingAfter(4)).toEqual([false, false, false]);
});

it('sends large payments on by the next day', () => {
  vi.useFakeTimers({ now: new Date('2026-03-06T12:00') });
  const customer = openCustomers(marketNamed('HK')).find(({ userId }) => userId === 'demo')!;
  const { books } = customer;
  const from = books.accounts('current')[0]!;
  // This description, together with the negative amount of money going out, selects the rule that
  // compares dates instead of counting working days.
  const payment = { from, to: 'Elsewhere', amount: 100, description: 'FPS transfer' };
  const sent = books.post({ ...payment, isPending: true });
  const isPendingNow = () => {
    carryOutDue(customer);
    return books.postings(from).find(({ reference }) => reference === sent)!.isPending;
  };
  expect(isPendingNow()).toBe(true);
  // A Saturday, so no working day has passed since Friday. The payment goes through because its
  // date is before today.
  vi.setSystemTime(new Date('2026-03-07T12:00'));
  expect(isPendingNow()).toBe(false);
});

it('settles purchases after two working days', () => {
  vi.useFakeTimers({ now: new Date('2026-03-06T12:00') });
  const customer = openCustomers(marketNamed('MY')).find(({ userId }) => userId === 'demo')!;
  const { books } = customer;
  const pendingAt = (day: string) => {
    vi.setSystemTime(new Date(`${day}T12:00`));
    carryOutDue(customer);
    const accounts = books.accounts('card', 'current');
    return accounts.flatMap((account) => books.postings(account)).filter(({ isPending }) => isPending).length;
  };
  // What was bought on Friday has had one working day by Monday and needs two. This also makes
  // sure that the customer has pending postings to begin with, without which the zero on Tuesday
  // would prove nothing.
  expect(pendingAt('2026-03-09')).toBeGreaterThan(0);
  expect(pendingAt('2026-03-10')).toBe(0);
});
