/*
 * Checks when the registry loads and what it answers, with small domains whose loaders are mocks,
 * so that their call counts show what was fetched. Links are asked for directly, while screens are
 * reached through Angular's router, fed with the registry's own routes.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { expect, it, vi } from 'vitest';
import { defineSlice } from './domain';
import { DomainRegistry } from './registry';

@Component({ template: '' })
class Screen {}

const page = { widgets: [] };
const lazy =
  <T>(thing: T) =>
  () =>
    Promise.resolve(thing);

it('loads a thing when it is first asked for, and once', async () => {
  // Fails on the first call only. The registry drops a rejected promise, so the next question
  // calls the loader again; the two questions asked together then share one promise, which makes
  // two calls in all.
  const load = vi.fn(lazy(page)).mockRejectedValueOnce(new Error('offline'));
  const registry = new DomainRegistry([{ name: 'cards', pages: { limits: load } }]);
  expect(load).not.toHaveBeenCalled();
  await expect(registry.page('limits')).rejects.toThrow('offline');
  expect(await Promise.all([registry.page('limits'), registry.page('limits')])).toEqual([page, page]);
  expect(load).toHaveBeenCalledTimes(2);
  expect((await registry.owner('pages', 'limits'))?.name).toBe('cards');
  // Objects inherit `constructor`, so a lookup that did not insist on own properties would find
  // something here.
  expect(await registry.page('constructor')).toBeUndefined();
});

it('takes slices whatever their state', async () => {
  const counter = defineSlice({
    first: { count: 0 },
    reducers: { addAction: ({ count }, { by }: { by: number }) => ({ count: count + by }) },
  });
  const registry = new DomainRegistry([{ name: 'cards', store: { counter: lazy(counter) } }]);
  expect(await registry.slice('counter')).toBe(counter);
});

/**
 * `rewards` is listed first, so a registry that loaded listings in turn until one fits would
 * betray itself by a call of that mock.
 */
function listed() {
  const routes = [
    { path: 'pay', children: [{ path: 'bill', component: Screen, data: { link: ['A', 'B'] } }] },
  ];
  const payments = vi.fn(lazy({ name: 'payments', routes }));
  const rewards = vi.fn(lazy({ name: 'rewards', links: { OFFERS: ['offers'] } }));
  const catalogue = vi.fn(
    lazy([
      { names: { routes: ['rewards/:id'], links: ['OFFERS'] }, load: rewards },
      { names: { routes: ['pay/bill'], links: ['A', 'B'] }, load: payments },
    ]),
  );
  const first = { name: 'sign-on', routes: [{ path: 'main', component: Screen }] };
  return { registry: new DomainRegistry([first], catalogue), catalogue, payments, rewards };
}

it('loads only the domain that has a link', async () => {
  const { registry, rewards } = listed();
  expect(await registry.link('B')).toEqual({ address: '/pay/bill' });
  expect(await registry.link('/pay/bill')).toBeUndefined();
  // Answered from the names in the listing, so `rewards` stays unloaded until its link is followed
  // below.
  expect(await registry.has('links', 'OFFERS')).toBe(true);
  expect(rewards).not.toHaveBeenCalled();
  expect(await registry.link('OFFERS')).toEqual({ pages: ['offers'] });
});

it('loads nothing for a first screen, and for another only its domain, at the second try if need be', async () => {
  const { registry, catalogue, payments, rewards } = listed();
  TestBed.configureTestingModule({ providers: [provideRouter(registry.routes)] });
  const router = TestBed.inject(Router);
  await router.navigateByUrl('/main');
  expect(catalogue).not.toHaveBeenCalled();

  // Each loader fails once, in the order in which the router needs them: the first navigation
  // stops at the catalogue, the second gets it and stops at the domain. The third, below, gets
  // through because no failure is kept.
  for (const load of [catalogue, payments]) {
    load.mockRejectedValueOnce(new Error('offline'));
    await expect(router.navigateByUrl('/pay/bill')).rejects.toThrow('offline');
  }
  expect(await router.navigateByUrl('/pay/bill')).toBe(true);
  expect(rewards).not.toHaveBeenCalled();
});
