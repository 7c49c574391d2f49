/*
 * Checks that the stocks a customer has found survive a reload, go when his session ends, and are
 * still read from older or broken storage.
 */
import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, it } from 'vitest';
import { session } from '#base/session';
import { startApp } from '#core/testing/screen';
import { FoundStocks } from './found-stocks';
import type { NamedStock } from './stock-records';

const ferries: NamedStock = {
  stockCode: '00721',
  stockName: 'Harbour Ferries',
  stockExchangeCode: 'HKEX',
  currencyCode: 'HKD',
  stockMarket: 'HONGKONG_STOCK_MARKET',
};

beforeEach(() => {
  localStorage.clear();
  startApp();
});

const afterReload = (market = ferries.stockMarket) => {
  // A fresh injector builds FoundStocks anew, so its list comes from storage and not from memory.
  TestBed.resetTestingModule();
  startApp();
  return TestBed.inject(FoundStocks).codesOn(market);
};

it('keeps what he has found over a reload, and forgets it with him', () => {
  TestBed.inject(FoundStocks).remember(ferries);
  expect(afterReload()).toEqual(['00721']);
  expect(afterReload('US_STOCK_MARKET')).toEqual([]);
  session.end({ reason: 'endedByBank', by: 'container' });
  expect(afterReload()).toEqual([]);
});

it('reads what earlier versions have kept, for whichever market is open, and nothing that cannot be read', () => {
  // Has to come first: it writes the customer's keys, which keep then finds by their start, as
  // they end in a hash.
  TestBed.inject(FoundStocks).remember(ferries);
  const keep = (start: string, value: string) => {
    const key = Object.keys(localStorage).find((one) => one.startsWith(start));
    localStorage.setItem(key ?? '', value);
  };
  keep('Searched_Stocks_', '[{"stockCode":"JUNI","stockName":"Juniper Coffee"}]');
  keep('Searched_StockCodes_', '["NWND","JUNI"]');
  expect(afterReload()).toEqual(['NWND', 'JUNI']);
  // What fails the schema counts as an empty list, so the codes kept by themselves remain. No
  // market is known for them, so they show in the US too.
  keep('Searched_Stocks_', 'no list');
  expect(afterReload('US_STOCK_MARKET')).toEqual(['NWND', 'JUNI']);
});
