// @vitest-environment node
import Big from 'big.js';
import { afterEach, expect, it, vi } from 'vitest';
import { addMonths, today } from '#base/days';
import { marketNamed } from '../markets';
import { openCustomers } from './customers';
import { carryOutDue } from './due';
import { insurer } from './past';
import { removePlan } from './planned';
import { type Cover, coverEndWithout, nextPremiumOf, policyWith, premiumsOf, takeOut } from './policies';

// Runs after a failed test too, so the frozen clock of the premium test never reaches the next
// one.
afterEach(() => void vi.useRealTimers());

it('keeps the premiums of two policies apart, where both are of one product and paid from one account', () => {
  const { customer, insure } = payer();
  const policies = [10, 20].map((premium) => insure('monthly', 12, premium));
  // Product name and account are the same for both, so only the references in each policy tell the
  // postings apart. Money that leaves the account is negative there.
  const paid = policies.map((policy) => premiumsOf(customer, policy).map(({ amount }) => amount.toNumber()));
  expect(paid).toEqual([[-10], [-20]]);
  // The planned payment holds the premium itself, so here the amount is positive.
  expect(policies.map((policy) => nextPremiumOf(customer, policy)?.amount.toNumber())).toEqual([10, 20]);
});

it.each([
  ['monthly', 12, 12],
  ['yearly', 36, 3],
] as const)('collects each %s premium until the cover ends, and no more', (frequency, months, count) => {
  // Set before the policy is taken out, because its start and end are counted from today().
  vi.useFakeTimers({ now: new Date('2026-01-31T12:00') });
  const { customer, insure } = payer();
  const { id, endsOn } = insure(frequency, months);
  const paid = () => premiumsOf(customer, policyWith(customer, id)).length;
  // By now the last premium is due: 12 months make one at the start and 11 later, 36 months make
  // one and 2 yearly ones.
  vi.setSystemTime(new Date(`${addMonths(endsOn, -1)}T12:00`));
  carryOutDue(customer);
  expect(paid()).toBe(count);
  vi.setSystemTime(new Date(`${addMonths(endsOn, 24)}T12:00`));
  carryOutDue(customer);
  expect(paid()).toBe(count);
  // With no payment planned any more, the end is worked out from the last premium, which reaches
  // the month of endsOn.
  expect(policyWith(customer, id).endsOn).toBe(endsOn);
});

it('insures whoever stops the premiums for as long as the last one lasts', () => {
  const { customer, insure } = payer();
  const policy = insure('monthly', 120);
  expect(policyWith(customer, policy.id).endsOn).toBe(policy.endsOn);
  const next = nextPremiumOf(customer, policy)!;
  // The first premium was paid today and lasts one month, far short of the 120.
  expect(coverEndWithout(customer, next)).toBe(addMonths(today(), 1));
  removePlan(customer.books, next);
  // Read again through policyWith, as the shortened end is worked out on each reading and not
  // stored.
  expect(policyWith(customer, policy.id).endsOn).toBe(addMonths(today(), 1));
});

function payer() {
  const market = marketNamed('SG');
  const customer = openCustomers(market).find(({ userId }) => userId === 'demo')!;
  // Nothing else uses up what he has.
  customer.books.scheduled.splice(0);
  const [account] = customer.books.accounts('current');
  const insure = (frequency: Cover['frequency'], months: number, premium = 10) =>
    takeOut(
      customer,
      {
        productCode: 'CARE',
        productName: 'Care',
        insurer,
        insuredPersons: [customer.name],
        sumAssured: new Big(1000),
        currency: market.currency,
        premium: new Big(premium),
        frequency,
        startsOn: today(),
        endsOn: addMonths(today(), months),
      },
      account!,
    );
  return { customer, insure };
}
