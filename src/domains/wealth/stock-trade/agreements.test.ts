/*
 * Checks which agreements fall due for a customer, in what order they open, and when he can
 * confirm them. The cases start from the bank's flags and pass the resulting list on to the other
 * functions, as the list decides what can be opened and confirmed.
 */
import { expect, it } from 'vitest';
import { type MarketId, StockMarketCode } from '../shared/stock-records';
import { agreedTo, type AgreementId, agreementsDue, canConfirm, canOpen } from './agreements';
import { hasAgreed } from './order';

/**
 * Lists every market, flagged as agreed only if it is named in `agreed`.
 */
const dueWithout = (thirdPartyAgreementFlag: boolean, ...agreed: readonly MarketId[]) =>
  agreementsDue({
    thirdPartyAgreementFlag,
    marketAgreementDetails: (Object.keys(StockMarketCode) as MarketId[]).map((id) => ({
      stockMarket: StockMarketCode[id],
      marketAgreementFlag: agreed.includes(id),
    })),
  });

// Hong Kong and Singapore share one entry while both are missing; once one is agreed to, the other
// stands alone. The second row shows that a source already agreed to comes back with any missing
// market.
it.each<[boolean, readonly MarketId[], readonly AgreementId[]]>([
  [false, [], ['SOURCE', 'HK_SG', 'US', 'SH', 'SZ']],
  [true, ['HK', 'SH', 'SZ'], ['SOURCE', 'SG', 'US']],
  [true, ['HK', 'SG', 'US', 'SH', 'SZ'], []],
])('puts to him what he has not agreed to yet', (knowsSource, agreed, ids) => {
  expect(dueWithout(knowsSource, ...agreed).map(({ id }) => id)).toEqual(ids);
});

it('lets him trade once nothing is left to agree to', () => {
  // Without a source flag nothing is due: only an explicit `false` asks for the source by itself.
  const unnamed = { marketAgreementDetails: [] };
  expect(agreementsDue(unnamed)).toEqual([]);
  expect(hasAgreed(unnamed, StockMarketCode.US)).toBe(true);
  const missing = {
    marketAgreementDetails: [{ stockMarket: StockMarketCode.US, marketAgreementFlag: false }],
  };
  expect(hasAgreed(missing, StockMarketCode.US)).toBe(false);
  expect(agreedTo(agreementsDue(missing))).toEqual({ stockMarkets: [StockMarketCode.US] });
});

it('takes agreements one after the other, and all of them', () => {
  const due = dueWithout(false, 'HK', 'SG', 'SH', 'SZ');
  const openable = (...given: AgreementId[]) => due.map((one) => canOpen(one, { due, given }));
  expect(openable()).toEqual([true, false]);
  expect(openable('SOURCE')).toEqual([true, true]);

  // Each round of the loop takes away just one condition, so each proves to be needed by itself.
  const all = { due, given: ['SOURCE', 'US'] as const, isPrivate: true, hasSigned: true };
  expect(canConfirm(all)).toBe(true);
  for (const less of [{ given: ['SOURCE'] as const }, { isPrivate: false }, { hasSigned: false }])
    expect(canConfirm({ ...all, ...less })).toBe(false);
});
