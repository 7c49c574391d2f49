import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { firstValueFrom } from 'rxjs';
import { startApp } from '#core/testing/screen';
import { HeldFundsFdm } from './provider';
import { FundSaleFdm } from './sell-provider';

it('takes no price for other units than those in the field', async () => {
  startApp({
    services: {
      'mutualFund/getFundHoldings': {
        holdings: [{ mfAccountId: 'm1', fundCode: 'GLEQ', unitHeld: 960, latestPrice: 25 }],
      },
      'getSettlementAccoutsList/m1': { settlementAccount: [{ accountId: 'c1', currencyCode: 'USD' }] },
      'mutualFund/sellPreprocess': { controlFlowId: 'f1' },
    },
  });
  const held = TestBed.runInInjectionContext(() => new HeldFundsFdm());
  const sale = TestBed.runInInjectionContext(() => new FundSaleFdm());
  await firstValueFrom(held.getHoldings({ params: { fundCode: 'GLEQ' } }));
  await firstValueFrom(sale.beginSale());
  sale.enterUnits({ payload: '50' });
  const early = firstValueFrom(sale.sellMFPreconfirmCall());
  sale.enterUnits({ payload: '500' });
  expect(await early).toBeUndefined();
  expect(await firstValueFrom(sale.sellMFPreconfirmCall())).toBe('SELL_PREPROCESS');
});
