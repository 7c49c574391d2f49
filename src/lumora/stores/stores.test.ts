/*
 * Drives the domain store, the request cache and the keyed values through their public methods and
 * compares what callers and listeners get. Tests of the domain store begin with `startEngine`,
 * which registers the samples and loads the `Sample` provider; `testShelf` is in the store from
 * then on, so the outcome of `dispatch` can be checked without waiting. The slice's effect hangs
 * on the shared `requests` subject, so a test decides when an answer comes by pushing lines once
 * the effect has started.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of, throwError } from 'rxjs';
import { describe, expect, it, vi } from 'vitest';
import { session } from '#base/session';
import { Profiles } from '#core/app/profiles';
import { AppStore } from '#core/stores/app-store';
import { FdmApiService } from '../providers/fdm-api-service';
import { requests } from '../testing/sample';
import { startEngine } from '../testing/show-page';
import { AdvStore } from './adv-store';
import { FdmService } from './fdm-service';
import { LumoraService } from './lumora-service';

const line = { payload: { id: 'a' } };

describe('the domain store', () => {
  it('reduces at once, and tells every listener each state in order although one of them dispatches', async () => {
    await startEngine();
    const store = TestBed.inject(FdmService);
    const counts: unknown[] = [];
    // This listener dispatches while it is being told of count 1. `publish` sends through
    // `queueScheduler`, so count 2 waits until the second listener has heard 1 too; sent straight
    // away, the second would hear 0, 2, 1.
    store
      .sharedStore()
      .subscribe(
        ({ testShelf }) => testShelf?.data.count === 1 && store.dispatch('testShelf', 'addAction', 1),
      );
    store.sharedStore().subscribe(({ testShelf }) => counts.push(testShelf?.data.count));
    store.dispatch('testShelf', 'addAction', 1);
    expect(counts).toEqual([0, 1, 2]);
  });

  it("keeps a slice's content beside its data, for each session's providers", async () => {
    await startEngine();
    const store = TestBed.inject(FdmService);
    // The new session's state starts from `first` without content, so the provider has to be
    // loaded again before the dispatch.
    session.end({ reason: 'signOff', by: 'container' });
    await firstValueFrom(TestBed.inject(FdmApiService).load('Sample'));
    store.dispatch('testShelf', 'addAction', 1);
    expect((await firstValueFrom(store.sharedStore())).testShelf?.content?.sample.Btn_Go).toBe('Go');
  });

  it('answers who asks once the effect is through; a newer action takes the place of an older', async () => {
    await startEngine();
    const store = TestBed.inject(FdmService);
    const [older, newer] = [vi.fn(), vi.fn()];
    store.ask('testShelf', 'fetchAction').subscribe(older);
    // This start ends the older effect before it has an answer, so `older` completes without a
    // value.
    store.ask('testShelf', 'fetchAction').subscribe(newer);
    requests.next([line]);
    expect([older.mock.calls, newer.mock.calls]).toEqual([[], [[{ count: 0, lines: [line] }]]]);
  });

  it('loads a slice for its first action: the profile is renewed', async () => {
    await startEngine();
    vi.spyOn(TestBed.inject(Profiles), 'refreshed').mockReturnValue(of({ customerID: '7' }));
    await firstValueFrom(TestBed.inject(FdmService).ask('profile', 'forceCustomerProfileRefreshAction'));
    expect(TestBed.inject(AppStore).getCustomerProfile()).toEqual({ customerID: '7' });
  });
});

it('shares one request, but no failure', async () => {
  const cache = TestBed.inject(AdvStore);
  // Only the first call fails: its ask answers null and keeps nothing, the second ask requests
  // again, and the third is served from what the second got.
  const request = vi.fn(() => of('rates')).mockReturnValueOnce(throwError(() => new Error('offline')));
  const ask = () => firstValueFrom(cache.cachedObservable('rates', request));
  expect([await ask(), await ask(), await ask()]).toEqual([null, 'rates', 'rates']);
  expect(request).toHaveBeenCalledTimes(2);
});

it('lets a key be followed before it is set, and after it is cleared', () => {
  const values = TestBed.inject(LumoraService);
  const heard: unknown[] = [];
  values.getSubject('chipsSelectedSubject').subscribe((name) => heard.push(name));
  values.setValue('chipsSelectedSubject', 'first');
  values.clearValue('chipsSelectedSubject');
  values.setValue('chipsSelectedSubject', 'second');
  expect(heard).toEqual([undefined, 'first', undefined, 'second']);
});

it('leaves nothing of a customer for the next', async () => {
  const { sample } = await startEngine();
  const [values, store, cache] = [
    TestBed.inject(LumoraService),
    TestBed.inject(FdmService),
    TestBed.inject(AdvStore),
  ];
  values.setValue('chipsSelectedSubject', 'first');
  store.dispatch('testShelf', 'addAction', 1);
  store.dispatch('testShelf', 'fetchAction');
  cache.cachedObservable('rates', () => of('old')).subscribe();
  sample.road.set({ name: 'Ann' });

  session.end({ reason: 'endedByBank', by: 'container' });
  // The effect of `fetchAction` is still waiting for this. `during(session.scope)` must have ended
  // it, or the old session's lines would land in the new state.
  requests.next([line]);

  expect(values.getValue('chipsSelectedSubject')).toBeUndefined();
  // `toEqual` passes over the undefined `lines`, but leftover content would fail here.
  expect((await firstValueFrom(store.sharedStore())).testShelf).toEqual({ data: { count: 0 } });
  expect(await firstValueFrom(cache.cachedObservable('rates', () => of('new')))).toBe('new');
  expect(sample.road.state.name).toBe('nobody');
  expect(await firstValueFrom(TestBed.inject(FdmApiService).load('Sample'))).not.toBe(sample);
});
