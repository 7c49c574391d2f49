// @vitest-environment node
import { expect, it } from 'vitest';
import { marketNamed } from '../markets';
import { openCustomers } from './customers';
import { spreadablePurchases, spreadPurchase } from './debit-instalments';
import { chosenOf, offersFor } from './instalments';

it('pays back what was bought in shops, each purchase once', () => {
  const market = marketNamed('RU');
  const { books } = openCustomers(market).find(({ userId }) => userId === 'demo') ?? {};
  if (!books) throw new Error('There is no such customer');
  // Worked out anew at each call, so the list after spreading can be compared with the one before.
  const spreadable = () => spreadablePurchases(books, market);
  const [purchase, ...others] = spreadable();
  if (!purchase) throw new Error('He has bought nothing');
  expect(new Set(spreadable().map(({ counterpart }) => counterpart))).toEqual(new Set(['Corner Grocer']));

  const before = books.balance(purchase.account);
  // A purchase is a negative posting, while an offer is made for a positive amount.
  const offer = chosenOf(offersFor('purchase', purchase.account, purchase.amount.neg()), '6');
  const spread = () => spreadPurchase(books, offer, purchase, '');
  spread();
  expect(books.balance(purchase.account).minus(before).toFixed()).toBe(purchase.amount.neg().toFixed());
  // The others keep their order, and the credit does not join them, since a positive amount is no
  // purchase.
  expect(spreadable()).toEqual(others);
  // spreadPurchase has no check of its own, so the refusal comes out of a call that it makes.
  expect(spread).toThrow(expect.objectContaining({ code: 'NOT_CONVERTIBLE' }));
});
