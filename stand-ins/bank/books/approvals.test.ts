// @vitest-environment node
import { expect, it } from 'vitest';
import { today } from '#base/days';
import { usualMarket } from '../markets';
import { approve, preparedFor, type PreparedOrder } from './approvals';
import { currencyOrders } from './currency-orders';
import { type Customer, openCustomers } from './customers';
import { fundOrdersIn } from './fund-orders';
import { bookPlan, statementReference } from './instalments';

function openCustomer(): Customer {
  const [customer] = openCustomers(usualMarket);
  if (!customer) throw new Error('Nobody banks here');
  return customer;
}

/** The customer has read all that belongs to it. */
function orderFor(customer: Customer, product: PreparedOrder['product']): PreparedOrder {
  const order = preparedFor(customer).find((one) => one.product === product);
  if (!order) throw new Error(`Nobody proposes "${product}"`);
  // The keys are the places in the list, 0 and 1 for two documents, and approve compares how many
  // are in the set with the length of the list. Without this step it refuses with
  // DOCUMENTS_UNREAD.
  for (const place of order.documents.keys()) order.read.add(place);
  return order;
}

it('proposes nothing that an account can no longer pay', () => {
  const customer = openCustomer();
  const { books } = customer;
  // Has to come before preparedFor, which filters the drafts by what is available when it builds
  // the list. A share of nothing is 0, and canPay wants more than 0. Instalments are exempt from
  // that check, and the terms name no amount.
  for (const account of books.accounts('current', 'savings'))
    books.post({ from: account, to: 'Elsewhere', amount: books.balance(account), description: '' });
  // The two funds are of the past.
  expect(preparedFor(customer).map(({ product }) => product)).toEqual([
    'instalments',
    'terms',
    'fund',
    'fund',
  ]);
});

it('waits for the rate at which a currency is to be bought, among the other such orders', () => {
  const customer = openCustomer();
  const order = orderFor(customer, 'watch');
  // The second of the pair is the one that approve compares with. Any other string ends in
  // PRICE_CHANGED.
  const [, rate] = order.price ?? [];
  approve(order, rate);
  const [placed] = currencyOrders(customer.books);
  expect([placed?.from.id, placed?.to.id]).toEqual([order.from?.id, order.to?.id]);
  // The target equals the rate just where the bought currency is the dearer one. Otherwise the
  // order would hold the inverse, 0.8 for a rate of 1.25.
  expect([placed?.amount.toFixed(), placed?.target.toFixed(4)]).toEqual([order.amount?.toFixed(), rate]);
});

it('lists a fund that is bought so among the other orders', () => {
  const customer = openCustomer();
  const { books } = customer;
  // Finds the open order, since drafts are prepared before the two past ones of the same product.
  const order = orderFor(customer, 'fund');
  // A fund order carries no price, so the current one counts as empty and the comparison is
  // skipped.
  approve(order, '');
  const [account] = books.accounts('investment');
  const [latest] = account ? fundOrdersIn(books, account) : [];
  expect([latest?.fund.code, latest?.date, latest?.cash.id]).toEqual([order.fund, today(), order.from?.id]);
});

it('lets no purchase be paid by a second plan', () => {
  const customer = openCustomer();
  const order = orderFor(customer, 'instalments');
  if (order.plan)
    bookPlan(customer.books, order.plan, { references: [statementReference(today())], description: '' });
  // Whether the purchase is still open to plans is asked again when the order is carried out, not
  // just when it is drafted. The refusal comes before the decision is recorded.
  expect(() => approve(order, '')).toThrow(expect.objectContaining({ code: 'NOT_CONVERTIBLE' }));
});
