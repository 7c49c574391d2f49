// @vitest-environment node
import { expect, it } from 'vitest';
import { marketNamed } from '../markets';
import { openCustomers } from './customers';
import { keepAssessment } from './knowledge';
import { settledBy } from './readiness';

// The first check matters: with a product already known or an assessment not yet expired,
// KNOWLEDGE would be true from the start, and the second would prove nothing.
it('counts what somebody has said that he knows of investing, before he names any product', () => {
  const customer = openCustomers(marketNamed('RU')).find(({ userId }) => userId === 'demo-accounts')!;
  expect(settledBy(customer).KNOWLEDGE).toBe(false);
  keepAssessment(customer, {});
  expect(settledBy(customer).KNOWLEDGE).toBe(true);
});
