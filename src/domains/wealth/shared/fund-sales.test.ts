import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import type { UnreadAmount } from '#base/money';
import { startApp } from '#core/testing/screen';
import { FundSellOrderService, holdingIn } from './fund-sales';
import { MutualFundApiService } from './mutual-fund-api';

const amount = (text: string) => text as unknown as UnreadAmount;
const known = { mfAccountId: 'm', fundCode: 'f', unitHeld: amount('1,234.5678') };

it('reads what is held of a fund, and leaves out what is sold by an amount and has no price', () => {
  expect(holdingIn({ ...known, netAssetValueAmount: amount('10.31') })).toMatchObject({
    unitHeld: '1234.5678',
    latestPrice: '10.31',
    minimumUnitsForRedemption: '0',
  });
  expect(holdingIn(known)).toMatchObject({ fundCode: 'f', latestPrice: undefined });
  expect(holdingIn({ ...known, fundAssetTypeCode: 'MONEY_MARKET' })).toEqual([]);
});

it('says of nobody that he holds or has ordered nothing where the bank sends no list', async () => {
  startApp({ services: { 'mutualFund/getFundHoldings': {}, 'mutualFund/listOfOrders': {} } });
  const wish = { searchByMutualFundAccountId: 'm', searchByOneTimeOrMonthly: 'ONE_TIME' } as const;
  await expect(firstValueFrom(TestBed.inject(FundSellOrderService).getHoldings())).rejects.toThrow();
  await expect(firstValueFrom(TestBed.inject(MutualFundApiService).mfListOfOrders(wish))).rejects.toThrow();
});
