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
  await expect(form()).rejects.toThrow();
});
