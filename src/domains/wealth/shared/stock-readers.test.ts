import { expect, it } from 'vitest';
import { reviewIn } from './stock-readers';

it('knows in which currency an order is paid, also where the bank names only amounts', () => {
  const given = { totalTransactionAmount: '1,172.46', fees: [{ feeAmount: 2.34 }] };
  const known = { securityCurrencyCode: 'USD', localCurrencyCode: 'HKD' };
  const { tradeOrder, fees } = reviewIn(given as unknown as Parameters<typeof reviewIn>[0], 'C-1', known);
  expect(tradeOrder).toMatchObject(known);
  expect(fees).toMatchObject([{ feeCurrencyCode: 'HKD', feeAmount: '2.34' }]);
});
