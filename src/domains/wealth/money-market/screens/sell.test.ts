/*
 * Shows the selling screen with a single holding and checks whether its fund is proposed, once
 * with a money-market type code and once with none.
 */
import { expect, it, vi } from 'vitest';
import { show, startApp } from '#core/testing/screen';
import { SellMoneyMarket } from './sell';

it.each([
  ['MONEY_MARKET', 'Dollar Fund'],
  [undefined, 'Choose a fund'],
])('proposes to sell only what is surely a money-market fund (%s)', async (fundAssetTypeCode, expected) => {
  const held = { mfAccountId: 'm', fundCode: 'F', fundName: 'Dollar Fund', unitHeld: 9, latestPrice: 2 };
  startApp({
    services: {
      'mutualFund/getFundHoldings': { holdings: [{ ...held, fundAssetTypeCode }] },
      'getSettlementAccoutsList/m': { settlementAccount: [] },
    },
  });
  const { nativeElement } = await show(SellMoneyMarket);
  const page = nativeElement as HTMLElement;
  // The holdings arrive asynchronously, so the check is repeated until the first row has its text.
  await vi.waitFor(() => expect(page.querySelector('choice-row')?.textContent).toContain(expected));
});
