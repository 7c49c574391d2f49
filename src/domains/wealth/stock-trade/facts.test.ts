import { expect, it } from 'vitest';
import { moneyFormat } from '#base/money';
import { orderFacts, type OrderInHand, recapNames } from './facts';
import content from './texts/ebrokerage.en.json';

it('tells the very price that he has named, also where the share was last traded for a rounder one', () => {
  const order = {
    ...{ side: 'SELL', orderType: 'ENHANCED_LIMIT_ORDER', quantity: '2000', price: '0.485' },
    form: { quote: { currencyCode: 'HKD', lastTradedPrice: '0.49', priceDecimals: 2 } },
  } as unknown as OrderInHand;
  const utils = { format: moneyFormat('HK') };
  const prices = recapNames(content.TradeNow600);
  expect(orderFacts(order, content.facts, prices, utils)).toContainEqual({
    label: prices.price,
    value: 'HKD\u00a00.485',
  });
});
