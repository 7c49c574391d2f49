import { expect, it } from 'vitest';
import type { UnreadAmount } from '#base/money';
import { goalsIn, holdingsIn, overviewIn } from './readers';

const worth = (amount: string) => ({ investmentAmount: amount as unknown as UnreadAmount });

it('adds up exactly what the bank tells by product only', () => {
  const products = { moneyMarketFund: worth('0.10'), mutualFund: worth('1,000.20') };
  expect(overviewIn(products, 'HKD').investmentAmount).toBe('1000.3');
  expect(overviewIn({ ...worth('7'), ...products }, 'HKD').investmentAmount).toBe('7');
});

it('takes a fund for one of the kind that was asked for, unless the bank says otherwise', () => {
  const holdingsDetails = [{ fundCode: 'A' }, { fundCode: 'B', isMoneyMarket: 'N' }];
  const kinds = (['MONEY_MARKET_FUND', 'ALL'] as const).map((assetType) =>
    holdingsIn({ holdingsDetails }, assetType, 'HKD').holdingsDetails.map((fund) => fund.isMoneyMarket),
  );
  expect(kinds).toEqual([
    [true, false],
    [false, false],
  ]);
});

it('takes no amount that the bank leaves out for zero', () => {
  const { investmentAmount, unrealizedGainLossAmount, mutualFund, securities } = overviewIn(
    { moneyMarketFund: worth('1'), mutualFund: {} },
    'HKD',
  );
  expect([investmentAmount, unrealizedGainLossAmount, mutualFund.investmentAmount]).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
  expect(securities.investmentAmount).toBe('0');
  const [goal] = goalsIn({ contentListDetails: [{ targetId: 1 }] });
  expect([goal?.totalFundedAmount, goal?.targetAmount]).toEqual([undefined, undefined]);
});
