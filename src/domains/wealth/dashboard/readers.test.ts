import { expect, it } from 'vitest';
import type { UnreadAmount } from '#base/money';
import { overviewIn } from './readers';

const worth = (amount: string) => ({ investmentAmount: amount as unknown as UnreadAmount });

it('adds up exactly what the bank tells by product only', () => {
  const products = { moneyMarketFund: worth('0.10'), mutualFund: worth('1,000.20') };
  expect(overviewIn(products, 'HKD').investmentAmount).toBe('1000.3');
  expect(overviewIn({ ...worth('7'), ...products }, 'HKD').investmentAmount).toBe('7');
});
