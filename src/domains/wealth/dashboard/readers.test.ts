/*
 * Checks how the readers turn the bank's replies into the dashboard's records, above all where a
 * reply leaves something out. The readers are called directly with small literal replies, so no
 * component or service is needed. The common thread is that a missing amount, currency or kind
 * must stay recognisable as missing instead of becoming a plausible value.
 */
import { expect, it } from 'vitest';
import type { UnreadAmount } from '#base/money';
import { goalsIn, holdingsIn, overviewIn } from './readers';

/**
 * The type of unread amounts doesn't accept a plain string, hence the cast by way of unknown.
 */
const worth = (amount: string) => ({ investmentAmount: amount as unknown as UnreadAmount });

it('adds up exactly what the bank tells by product only', () => {
  // The comma and the closing zeros are there on purpose: the reader must cope with both before it
  // adds.
  const products = { moneyMarketFund: worth('0.10'), mutualFund: worth('1,000.20') };
  const totalOf = (overview: Parameters<typeof overviewIn>[0]) => {
    const { investmentAmount, isOfFunds } = overviewIn(overview, 'HKD');
    return [investmentAmount, isOfFunds];
  };
  // 0.10, 1,000.20 and 2 make 1002.3. With shares among the products, the total isn't one of funds
  // alone.
  expect(totalOf({ ...products, securities: worth('2') })).toEqual(['1002.3', false]);
  // A total that the bank gives itself wins: it stays 7, although the two funds come to 1000.3.
  expect(totalOf({ ...worth('7'), ...products })).toEqual(['7', false]);
  // It says nothing of shares.
  expect(totalOf(products)).toEqual(['1000.3', true]);
});

it('takes a fund for one of the kind that was asked for, unless the bank says otherwise', () => {
  const holdingsDetails = [{ fundCode: 'A' }, { fundCode: 'B', isMoneyMarket: 'N' }];
  const kinds = (['MONEY_MARKET_FUND', 'ALL'] as const).map((assetType) =>
    holdingsIn({ holdingsDetails }, assetType, 'HKD').holdingsDetails?.map((fund) => fund.isMoneyMarket),
  );
  // Fund A says nothing and takes its kind from the question, but asking for 'ALL' tells nothing,
  // so it stays undefined rather than false. Fund B's own 'N' holds both times.
  expect(kinds).toEqual([
    [true, false],
    [undefined, false],
  ]);
});

it('takes no amount in a currency that the bank leaves out for one in that of the market', () => {
  const plan = { reference: 'P', regularSavingsPlanAmount: worth('100').investmentAmount };
  const { monthlyDetails } = holdingsIn({ monthlyDetails: [plan] }, 'ALL', 'HKD');
  expect(monthlyDetails?.[0]?.productCurrencyCode).toBe('');
});

it('takes no amount that the bank leaves out for zero', () => {
  const { investmentAmount, unrealizedGainLossAmount, mutualFund, securities } = overviewIn(
    { moneyMarketFund: worth('1'), mutualFund: {} },
    'HKD',
  );
  // One fund of the two has no amount, so the total is undefined; a total of 1 would pass for the
  // whole.
  expect([investmentAmount, unrealizedGainLossAmount, mutualFund.investmentAmount]).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
  // Shares that aren't in the reply stay out altogether, whereas a fund is still a record whose
  // amount is undefined, even for an empty reply.
  expect(securities).toBeUndefined();
  const nothing = overviewIn({}, 'HKD');
  expect([nothing.investmentAmount, nothing.moneyMarketFund.investmentAmount]).toEqual([
    undefined,
    undefined,
  ]);
  const [goal] = goalsIn({ contentListDetails: [{ targetId: 1 }] });
  expect([goal?.totalFundedAmount, goal?.targetAmount]).toEqual([undefined, undefined]);
});

it('knows nothing of a list whose entries say nothing, and that there is none of a kind that the bank leaves out', () => {
  const { holdingsDetails, monthlyDetails, bondDetails } = holdingsIn(
    { holdingsDetails: [{}], bondDetails: [{ securityCode: 'B' }, {}] },
    'ALL',
    'HKD',
  );
  // Three cases in one reply: a list with nothing but an empty entry is undefined, a list left out
  // is empty, and of two bonds the one with a code remains.
  expect([holdingsDetails, monthlyDetails, bondDetails?.length]).toEqual([undefined, [], 1]);
});
