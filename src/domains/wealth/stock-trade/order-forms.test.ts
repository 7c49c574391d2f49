/*
 * Runs StockOrderForms in an app with canned bank replies, to pin which failures stop an order and
 * which are bridged. The second test resets the TestBed before it starts the app again, so that
 * the service is built anew on the next replies.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import { StockMarketCode } from '../shared/stock-records';
import { StockOrderForms } from './order-forms';

it('lets a placed order be changed where the bank tells neither prices nor accounts, but begins no new one', async () => {
  startApp({ services: { 'ebrokerage/retrieveQuotationProcedure': new Error('NO_PRICES') } });
  const share = { stockCode: '00721', stockName: 'Harbour Ferries', stockMarket: StockMarketCode.HK };
  const form = (options?: object) => firstValueFrom(TestBed.inject(StockOrderForms).form(share, options));
  expect(await form({ isPlaced: true })).toMatchObject({ quote: { ...share, lotSize: 1 }, accounts: [] });
  // Without isPlaced, the failed quote is thrown again instead of being replaced by an unpriced
  // one with lots of 1.
  await expect(form()).rejects.toThrow();
});

it('orders the share that was asked for, without days of trade on weekdays, and from no account whose payers are unknown', async () => {
  const share = { stockCode: '00721', stockName: 'Harbour Ferries', stockMarket: StockMarketCode.HK };
  const begin = (account: object, days: object = new Error('NO_DAYS'), ...others: readonly object[]) => {
    startApp({
      services: {
        'ebrokerage/retrieveQuotationProcedure': { stockCodes: [{ stockCode: 721, lastTradedPrice: 38.6 }] },
        'ebrokerage/getBrokerageEquitySettlementAccounts': {
          brokerageAccounts: [{ accountId: 'A-1', ...account }, ...others],
        },
        'ebrokerage/retrieveCustomerAgreement': { marketAgreementDetails: [] },
        'ebrokerage/inquireTradingDates': days,
      },
    });
    return firstValueFrom(TestBed.inject(StockOrderForms).form(share));
  };
  const payers = { settlementAccounts: [] };
  // The bank sends the code as the number 721, yet the quote keeps 00721 as asked. The failed days
  // of trade become an empty list.
  expect(await begin(payers)).toMatchObject({ quote: share, tradingDates: [] });
  TestBed.resetTestingModule();
  const days = { tradingDates: ['2027-01-04'] };
  expect(await begin(payers, days)).toMatchObject(days);
  TestBed.resetTestingModule();
  // An empty list of payers counts as told, a missing one doesn't. Here no account has a list, so
  // the form fails.
  await expect(begin({})).rejects.toThrow();
  TestBed.resetTestingModule();
  // Another one can be used meanwhile.
  const { accounts } = await begin({}, [], { accountId: 'A-2', ...payers });
  expect(accounts.map(({ settlementAccounts }) => settlementAccounts)).toEqual([undefined, []]);
});
