// @vitest-environment node
import { expect, it } from 'vitest';
import { marketNamed } from '../markets';
import { contactDetailsOf, isMobileTaken } from './contact-details';
import { type Customer, openCustomers } from './customers';

it('lets a customer have the digits of another one behind an area code of his own', () => {
  // Here the area code stands apart from the number, as the test needs.
  const market = marketNamed('RU');
  const customers = openCustomers(market);
  const [customer, other] = customers as [Customer, Customer];
  const number = contactDetailsOf(other, market).numbers.get('Mobile');
  // Country code and digits stay those of the other customer, so only the area code, his 917 or
  // the new 916, can decide.
  const isTaken = (areaCode?: string) =>
    isMobileTaken({ customer, customers, market }, { ...number, areaCode });
  expect([isTaken(number?.areaCode), isTaken('916')]).toEqual([true, false]);
});
