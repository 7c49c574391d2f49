import { Component } from '@angular/core';
import { describe, expect, it, vi } from 'vitest';
import { type Domain, defineSlice } from './domain';
import { DomainRegistry } from './registry';

@Component({ template: '' })
class Screen {}

const page = { widgets: [] };
const lazy =
  <T>(thing: T) =>
  () =>
    Promise.resolve(thing);

it('loads a thing when it is first asked for, and once', async () => {
  const load = vi.fn(lazy(page)).mockRejectedValueOnce(new Error('offline'));
  const registry = new DomainRegistry([{ name: 'cards', pages: { limits: load } }]);
  expect(load).not.toHaveBeenCalled();
  await expect(registry.page('limits')).rejects.toThrow('offline');
  expect(await Promise.all([registry.page('limits'), registry.page('limits')])).toEqual([page, page]);
  expect(load).toHaveBeenCalledTimes(2);
  expect(registry.owner('pages', 'limits')?.name).toBe('cards');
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

describe('two domains', () => {
  it.each<[string, Omit<Domain, 'name'>]>([
    ['provider "x"', { providers: { x: lazy(Screen) } }],
    ['widget "x"', { widgets: { x: lazy(Screen) } }],
    ['page "x"', { pages: { x: lazy(page) } }],
    ['store slice "x"', { store: { x: lazy(defineSlice({ first: 0, reducers: {} })) } }],
    ['link "x"', { links: { x: ['dashboardpage'] } }],
    ['route "pay/x"', { routes: [{ path: 'pay', children: [{ path: 'x', component: Screen }] }] }],
  ])('may not both bring the %s', (thing, brings) => {
    const domains = ['cards', 'loans'].map((name) => ({ name, ...brings }));
    expect(() => new DomainRegistry(domains)).toThrow(`The ${thing} is in two domains: cards, loans`);
  });

  it('may share the upper part of a path', () => {
    const domains = ['cards', 'loans'].map((name) => ({
      name,
      routes: [{ path: 'postlogin', children: [{ path: name, component: Screen }] }],
    }));
    expect(new DomainRegistry(domains).routes).toHaveLength(2);
  });
});
