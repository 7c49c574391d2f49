/*
 * Runs the sale provider against canned service replies to check what happens when units or
 * holdings change around a request for a price. Each test goes through begin, which leaves a sale
 * with a holding and an account but no units typed.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { firstValueFrom } from 'rxjs';
import { startApp } from '#core/testing/screen';
import { HeldFundsFdm } from './provider';
import { FundSaleFdm } from './sell-provider';

const holding = (unitHeld: number) => ({
  holdings: [{ mfAccountId: 'm1', fundCode: 'GLEQ', unitHeld, latestPrice: 25 }],
});

/**
 * The services are handed back as well, so that a test can change the replies in the middle of a
 * sale. The app has to be started before the providers are made, and the holding loaded before
 * beginSale, which needs it.
 */
async function begin() {
  const services: Record<string, unknown> = {
    'mutualFund/getFundHoldings': holding(960),
    'getSettlementAccoutsList/m1': { settlementAccount: [{ accountId: 'c1', currencyCode: 'USD' }] },
    'mutualFund/sellPreprocess': { controlFlowId: 'f1' },
  };
  startApp({ services });
  const held = TestBed.runInInjectionContext(() => new HeldFundsFdm());
  const sale = TestBed.runInInjectionContext(() => new FundSaleFdm());
  await firstValueFrom(held.getHoldings({ params: { fundCode: 'GLEQ' } }));
  await firstValueFrom(sale.beginSale());
  return { sale, services };
}

it('takes no price for other units than those in the field', async () => {
  const { sale } = await begin();
  sale.enterUnits({ payload: '50' });
  // firstValueFrom subscribes at once, so this request is for 50 units. By the time its reply is
  // handled the field says 500, and the price is dropped.
  const early = firstValueFrom(sale.sellMFPreconfirmCall());
  sale.enterUnits({ payload: '500' });
  expect(await early).toBeUndefined();
  expect(await firstValueFrom(sale.sellMFPreconfirmCall())).toBe('SELL_PREPROCESS');
});

it('says how many units are left once the bank has refused a sale of too many', async () => {
  const { sale, services } = await begin();
  sale.enterUnits({ payload: '500' });
  Object.assign(services, {
    'mutualFund/getFundHoldings': holding(20),
    'mutualFund/sellPreprocess': new Error('NOT_HELD'),
  });
  expect(await firstValueFrom(sale.sellMFPreconfirmCall())).toMatchObject({ key: 'refused' });
  // Polled, because the smaller holding doesn't have to be there yet when the refusal is answered.
  // The typed 500 are then more than the 20 held, while exactly 20 can go.
  await expect.poll(() => firstValueFrom(sale.hasUnits())).toBe(false);
  sale.enterUnits({ payload: '20' });
  expect(await firstValueFrom(sale.hasUnits())).toBe(true);
});
