import { TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import { expect, it, onTestFinished, vi } from 'vitest';
import { AppController } from '#core/calls/app-controller';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { LumoraPages } from './lumora-pages';
import { Profiles, TXN_JOURNAL } from './profiles';

/**
 * The account in cluster 1 is there to show that only the numbers of cluster 4 reach the journal.
 */
const cards = (...numbers: string[]) => ({
  accountClusters: [
    { catagoryCode: '1', objAccountInfoTab: [{ cloakedAccountNo: 'account' }] },
    { catagoryCode: '4', objAccountInfoTab: numbers.map((cloakedAccountNo) => ({ cloakedAccountNo })) },
  ],
});

it('takes up a profile after a legacy payment, with its cards', () => {
  // The empty number is filtered out, so the journal gets `a` and `b`.
  const profile = cards('a', '', 'b');
  const log = vi.spyOn(console, 'error').mockReturnValue();
  // The journal fails on purpose: the error must end in the log, once, and not reach the caller.
  const refreshAPICardTxnsList = vi.fn(() => throwError(() => 503));
  TestBed.configureTestingModule({
    providers: [{ provide: TXN_JOURNAL, useValue: { refreshAPICardTxnsList } }],
  });
  const store = TestBed.inject(AppStore);
  const redrawn = vi.fn();
  // Subscribed before the refresh, because a `Subject` doesn't repeat what it has sent.
  TestBed.inject(LumoraPages).refreshes.subscribe(redrawn);

  TestBed.inject(Profiles).refreshProfileOnKTPayment(profile);
  expect(store.getCustomerProfile()).toBe(profile);
  expect(redrawn).toHaveBeenCalledWith({
    refreshKey: 'CUSTOMERPROFILEREFRESH',
    payload: { response: profile },
  });
  expect(refreshAPICardTxnsList).toHaveBeenCalledWith(['a', 'b']);
  expect(log).toHaveBeenCalledOnce();
});

it.each([true, false])('hands new balances to the legacy pages in one of the two apps: %s', (isQJVFlow) => {
  // An empty list still counts as an answer; a reply without `accountClusters` would be treated as
  // a failure.
  const reply = { accountClusters: [] };
  const pntAsAdaWithoutRefreshCall = vi.fn();
  vi.stubGlobal('KT', { pnt: { pntAsAdaWithoutRefreshCall } });
  onTestFinished(() => void vi.unstubAllGlobals());
  TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig({ globalConfig: { isQJVFlow } }));
  vi.spyOn(TestBed.inject(AppController), 'step').mockReturnValue(of(reply));
  TestBed.inject(Profiles).refreshed().subscribe();
  // One call with the reply as its only argument, or no call at all.
  expect(pntAsAdaWithoutRefreshCall.mock.calls).toEqual(isQJVFlow ? [[reply]] : []);
});
