import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, it } from 'vitest';
import { session } from '#base/session';
import { startApp } from '#core/testing/screen';
import { FoundStocks } from './found-stocks';
import type { NamedStock } from './stock-records';

const ferries: NamedStock = {
  ...{ stockCode: '00721', stockName: 'Harbour Ferries', stockExchangeCode: 'HKEX', currencyCode: 'HKD' },
  stockMarket: 'HONGKONG_STOCK_MARKET',
};

beforeEach(() => {
  localStorage.clear();
  startApp();
});

const afterReload = () => {
  TestBed.resetTestingModule();
  startApp();
  return TestBed.inject(FoundStocks).all;
};

it('keeps what he has found over a reload, and forgets it with him', () => {
  TestBed.inject(FoundStocks).remember(ferries);
  expect(afterReload()).toEqual([ferries]);
  session.end({ reason: 'endedByBank', by: 'container' });
  expect(afterReload()).toEqual([]);
});

it('reads what earlier versions have kept, and nothing that cannot be read', () => {
  TestBed.inject(FoundStocks).remember(ferries);
  const keep = (start: string, value: string) => {
    const key = Object.keys(localStorage).find((one) => one.startsWith(start));
    localStorage.setItem(key ?? '', value);
  };
  keep('Searched_Stocks_', '[{"stockCode":"JUNI","stockName":"Juniper Coffee"}]');
  keep('Searched_StockCodes_', '["NWND","JUNI"]');
  expect(afterReload().map(({ stockName }) => stockName)).toEqual(['NWND', 'Juniper Coffee']);
  keep('Searched_Stocks_', 'no list');
  expect(afterReload().map(({ stockName }) => stockName)).toEqual(['NWND', 'JUNI']);
});
