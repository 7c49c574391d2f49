/*
 * Runs the watchlist providers in an app started with canned bank answers, keyed by service name,
 * where an Error stands for a call that fails. The first test opens the page for a share, toggles
 * it on a list whose contents are unknown and expects the full contents afterwards. The second
 * expects the number of lists to be limited by the bank's refusal and not by the provider.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, type Observable } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import type { NamedStock } from '../shared/stock-records';
import { StockAdditionFdm } from './addition-provider';
import { StockWatchlistFdm } from './provider';

it('doesn’t take the share just added for all that is on a list', async () => {
  const services: Record<string, unknown> = {
    'ebrokerage/getBrokerageEquitySettlementAccounts': { brokerageAccounts: [] },
    'ebrokerage/getWatchLists': {
      marketIdList: [{ stockMarket: 'HK', watchList: [{ watchListName: 'Harbour' }] }],
    },
    'ebrokerage/getStockWatchList': new Error('BUSY'),
    'ebrokerage/updateStockWatchList': {},
  };
  startApp({ services });
  const lists = TestBed.runInInjectionContext(() => new StockWatchlistFdm());
  const open = { params: { stockCode: 'NWND', stockName: 'Northwind Energy' } };
  await firstValueFrom<unknown>(lists.getWatchListSearchAPITQN(open) as Observable<unknown>);
  const shown = async () => (await firstValueFrom(lists.listsForStock()))[0]!;
  // The contents couldn't be fetched, so the list has no stockCodes: it shows as unticked, and
  // without a count rather than with a count of 0.
  expect(await shown()).toMatchObject({ isTicked: false, note: undefined });
  // The record is changed after the start, and the reload that follows the toggle gets this new
  // answer. MQH was never toggled here, so it can only come from the bank.
  services['ebrokerage/getStockWatchList'] = { watchLists: [{ stockId: 'NWND' }, { stockId: 'MQH' }] };
  expect(await firstValueFrom(lists.toggleStock(await shown()))).toBe('changed');
  expect(await shown()).toMatchObject({ isTicked: true, payload: { stockCodes: ['NWND', 'MQH'] } });
});

it('leaves it to the bank how many watchlists there can be', async () => {
  const watchList = Array.from({ length: 30 }, (_, place) => ({ watchListName: `List ${place}` }));
  startApp({
    services: {
      'ebrokerage/getWatchLists': { marketIdList: [{ stockMarket: 'HK', watchList }] },
      'ebrokerage/updateWatchLists': new Error('TOO_MANY_LISTS'),
    },
  });
  const [lists, addition] = TestBed.runInInjectionContext(
    () => [new StockWatchlistFdm(), new StockAdditionFdm()] as const,
  );
  expect(await firstValueFrom(addition.canCreate())).toBe(false);
  await firstValueFrom(lists.loadWESLWatchlist());
  addition.getCreateNewWatchlistStatus();
  addition.typeName({ payload: 'One more, with a long name' });
  addition.pick({ payload: { stockCode: 'NWND' } as NamedStock });
  // Thirty lists are loaded by now, and still the addition is ready; 'full' comes from
  // TOO_MANY_LISTS alone.
  expect(await firstValueFrom(addition.isReady())).toBe(true);
  expect(await firstValueFrom(addition.create())).toBe('full');
});
