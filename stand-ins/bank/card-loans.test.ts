// @vitest-environment node
import { expect, it } from 'vitest';
import type { ServiceCall } from './answer';
import { accountsToBorrowOn } from './books/card-loans';
import { openCustomers } from './books/customers';
import { cardLoanServices } from './card-loans';
import { marketNamed } from './markets';

it('asks again what a customer earns once it was too little for a loan', () => {
  const market = marketNamed('SG');
  const customer = openCustomers(market).find(({ userId }) => userId === 'demo')!;
  const [card] = accountsToBorrowOn({ customer, market });
  const query = new URLSearchParams({ lopSupportedAccountGroup: 'ALL' });
  // Every call gets the same visit object, since the income is remembered by it.
  const visiting = { market, customer, session: { visit: {} }, uri: [card?.id], query };
  const services = cardLoanServices('loan', 'uvro');
  const ask = (name: 'creditCheck' | 'loanEligibility' | 'loanRepaymentPlans', body = {}) =>
    services[`uvro/${name}` as const]?.({ ...visiting, body } as unknown as ServiceCall);

  // Instalments may take 0.4 of the income, here 40. An instalment for the smallest loan still
  // fits into that, so 100 is accepted.
  ask('creditCheck', { monthlyIncome: '100' });
  expect(ask('loanEligibility')).toMatchObject({ uvroFinancialInfo: false });
  // No instalment for 5000 is as low as 40. The refusal also marks the income as too little, which
  // is what the next answer shows.
  expect(() => ask('loanRepaymentPlans', { loanAmount: '5000' })).toThrow('too much of what you earn');
  expect(ask('loanEligibility')).toMatchObject({ uvroFinancialInfo: true });
});
