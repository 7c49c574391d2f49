// @vitest-environment node
import { expect, it } from 'vitest';
import type { Call, Setting } from '../answer';
import { usualMarket } from '../markets';
import { type Customer, openCustomers } from './customers';
import { checkControl, childIn } from './families';

const setting: Setting = { market: usualMarket, customers: openCustomers(usualMarket), signingRule: 'N' };
const customer = (userId: string) => setting.customers.find((one) => one.userId === userId) as Customer;
const child = customer('demo-child');

// The transfer fails by its path, before any id is looked at. The last row has an open path, but
// no child of that customer fits.
it.each([
  ['demo-parent', 'debitCards/dailyLimits', child],
  ['demo-parent', 'payments/transfer', undefined],
  ['demo', 'debitCards/dailyLimits', undefined],
])('lets %s name a child’s card in "%s"', (userId, path, found) => {
  const sent = JSON.stringify({ cardId: child.books.debitCards[0]?.id });
  expect(childIn(setting, customer(userId), path, sent)).toBe(found);
  // An id of the parent's own is foreign to the child's books, so even an open path finds nobody.
  const withOwn = JSON.stringify([sent, customer('demo-parent').books.accounts()[0]?.id]);
  expect(childIn(setting, customer(userId), path, withOwn)).toBeUndefined();
});

it.each([
  ['demo-parent', true, false],
  ['demo-parent', false, true],
  ['demo-child', true, true],
  ['demo-child', false, false],
])('refuses %s a change while control is %s: %s', (userId, isUnderControl, isRefused) => {
  // checkControl tells parent from child by comparing objects, not ids. The spread makes a new
  // customer, so the child's visit must get that very object below, or he would count as the
  // parent.
  const call = {
    session: { visit: { customer: customer(userId) } },
    customer: { ...child, childhood: { parent: 'demo-parent', isUnderControl } },
  } as Call;
  // The child asks for himself.
  if (userId === 'demo-child') call.session.visit = { customer: call.customer };
  const change = () => checkControl(call);
  // Both refusals, to parent and to child, contain these words.
  if (isRefused) expect(change).toThrow(/only your/);
  else expect(change).not.toThrow();
});
