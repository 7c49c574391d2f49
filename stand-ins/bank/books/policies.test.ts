// @vitest-environment node
import Big from 'big.js';
import { expect, it } from 'vitest';
import { addMonths, today } from '#base/days';
import { marketNamed } from '../markets';
import { openCustomers } from './customers';
import { insurer } from './past';
import { nextPremiumOf, premiumsOf, takeOut } from './policies';

it('keeps the premiums of two policies apart, where both are of one product and paid from one account', () => {
  const market = marketNamed('SG');
  const customer = openCustomers(market).find(({ userId }) => userId === 'demo')!;
  const [payer] = customer.books.accounts('current');
  const policies = [10, 20].map((premium) =>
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
        frequency: 'monthly',
        startsOn: today(),
        endsOn: addMonths(today(), 12),
      },
      payer!,
    ),
  );
  const paid = policies.map((policy) => premiumsOf(customer, policy).map(({ amount }) => amount.toNumber()));
  expect(paid).toEqual([[-10], [-20]]);
  expect(policies.map((policy) => nextPremiumOf(customer, policy)?.amount.toNumber())).toEqual([10, 20]);
});
