/*
 * Runs `CurrencyTrades` on prepared answers to pin down two fallbacks: a quote without a usable
 * rate, and trading terms that can't be had. `startApp` is given the answers by service name and
 * comes before the class is injected.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { AppStore } from '#core/stores/app-store';
import { startApp } from '#core/testing/screen';
import { CurrencyTrades } from './currency-trades';

it('reckons with the rate of the market where the quote has none, which the bank writes as 0', async () => {
  const quote = { controlFlowId: 'Q', unitCurrencyCode: 'USD', priceCurrencyCode: 'HKD', price: '0' };
  startApp({
    services: {
      'nwallet/buySellPreprocess': { successResponse: quote },
      'nwallet/fxRates': { fxRates: [{ customerSellrate: '8' }] },
    },
  });
  // He wants 100 USD and pays in HKD. As '0' is no positive price, the market's 8 HKD for one USD
  // is used, and 100 × 8 gives the 800.00 to pay.
  const pair = { baseCurrencyCode: 'HKD', alternateCurrencyCode: 'USD' };
  const wish = { pair, amount: '100' as Decimal, side: 'DESTINATION' } as Parameters<
    CurrencyTrades['preprocessBuySell']
  >[0];
  const told = await firstValueFrom(TestBed.inject(CurrencyTrades).preprocessBuySell(wish));
  expect(told).toMatchObject({ price: '8', sourceAmount: '800.00', isReckoned: true });
});

it("deals between all of the customer's accounts where the bank names none for it", async () => {
  startApp({ services: { 'nwallet/tradingTerms': new Error('404') } });
  const account = {
    cloakedAccountNo: 'a',
    accountName: 'Current',
    currency: 'EUR',
    relationshipType: 'JOT',
  };
  // The profile has to be in the store before `getTradingTerms` is called, since it is read at the
  // call and not when the answer comes.
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: '1', objAccountInfoTab: [account] }],
  });
  const found = await firstValueFrom(TestBed.inject(CurrencyTrades).getTradingTerms());
  expect(found).toMatchObject({
    accounts: [{ accountId: 'a', accountName: 'Current', currencyCode: 'EUR', isJoint: true }],
    currencies: ['EUR', 'USD', 'GBP'],
  });
});
