import { expect, it } from 'vitest';
import type { FunctionsEligible } from '#core/stores/global-config';
import { orderIn, orderNow, reviewIn } from './stock-readers';
import { StockMarketCode } from './stock-records';

it('knows in which currency an order is paid, also where the bank names only amounts', () => {
  const given = { totalTransactionAmount: '1,172.46', fees: [{ feeAmount: 2.34 }] };
  const known = { securityCurrencyCode: 'USD', localCurrencyCode: 'HKD' };
  const { tradeOrder, fees } = reviewIn(given as unknown as Parameters<typeof reviewIn>[0], 'C-1', known);
  expect(tradeOrder).toMatchObject(known);
  expect(fees).toMatchObject([{ feeCurrencyCode: 'HKD', feeAmount: '2.34' }]);
});

it('takes over what has become of an order since it was listed', () => {
  const known = { market: StockMarketCode.HK, rules: {} as FunctionsEligible };
  const given = (order: object) => order as Parameters<typeof orderIn>[0];
  const listed = { stockCode: '00721', orderReferenceNumber: 'O-1', unitCount: '500', price: '12.5' };
  const before = orderIn(given(listed), 'A-1', known);
  const now = orderNow(given({ tradeQuantity: '200', balanceQuantity: '300', price: '12.4' }), before, known);
  expect(now).toMatchObject({ stockCode: '00721', orderReferenceNumber: 'O-1', price: '12.4' });
  expect(now).toMatchObject({ unitCount: '500', tradeQuantity: '200', balanceQuantity: '300' });
});
