/*
 * Checks how the bank's records of held funds become holdings, and what happens when it sends
 * none. The first cases hand small records straight to `holdingIn`, and one passes the result on
 * to `mayBe`. Only the last starts an app, because its two services come from the injector.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import type { UnreadAmount } from '#base/money';
import { maskNumber } from '#base/text';
import { startApp } from '#core/testing/screen';
import { FundOrdersApi } from './fund-orders-api';
import { type FundHolding, FundSellOrderService, holdingIn, mayBe } from './fund-sales';

const amount = (text: string) => text as unknown as UnreadAmount;
/**
 * Has no price and no asset type, so each case adds just what it is about. The comma in the units
 * has to be gone after reading.
 */
const known = { mfAccountId: 'm', fundCode: 'f', unitHeld: amount('1,234.5678') };

it('reads what is held of a fund, and leaves out what is sold by an amount and has no price', () => {
  expect(holdingIn({ ...known, netAssetValueAmount: amount('10.31') })).toMatchObject({
    unitHeld: '1234.5678',
    latestPrice: '10.31',
    minimumUnitsForRedemption: '0',
  });
  // Without a price it stays, as its type isn't "MONEY_MARKET"; the next line differs only in
  // that.
  expect(holdingIn(known)).toMatchObject({ fundCode: 'f', latestPrice: undefined });
  expect(holdingIn({ ...known, fundAssetTypeCode: 'MONEY_MARKET' })).toEqual([]);
});

it("tells by the customer's own accounts where a fund lies, which he can hold alone and with others", () => {
  const objAccountInfoTab = [{ cloakedAccountNo: 'm', accountNumber: '80001486' }];
  const profile = { accountClusters: [{ catagoryCode: '2', objAccountInfoTab }] };
  expect(holdingIn(known, profile)).toMatchObject({ displayAccountNumber: maskNumber('80001486') });
});

it.each([
  ['MONEY_MARKET', true],
  ['EQUITY', false],
  [undefined, true],
])('sells by an amount of money what is called %s: %s', (fundAssetTypeCode, expected) => {
  // `latestPrice` also fills the missing `netAssetValueAmount`, which is why the row without a
  // type gives true.
  const held = holdingIn({ ...known, fundAssetTypeCode, latestPrice: amount('10.31') });
  expect(mayBe('MONEY_MARKET', held as FundHolding)).toBe(expected);
});

it('says of nobody that he holds or has ordered nothing where the bank sends no list', async () => {
  // Both replies arrive, but without their lists. They have to fail, as an empty list would read
  // as "has none".
  startApp({ services: { 'mutualFund/getFundHoldings': {}, 'mutualFund/listOfOrders': {} } });
  const wish = { searchByMutualFundAccountId: 'm', searchByOneTimeOrMonthly: 'ONE_TIME' } as const;
  await expect(firstValueFrom(TestBed.inject(FundSellOrderService).getHoldings())).rejects.toThrow();
  await expect(firstValueFrom(TestBed.inject(FundOrdersApi).mfListOfOrders(wish))).rejects.toThrow();
});
