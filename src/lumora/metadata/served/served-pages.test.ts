/*
 * Runs the metadata service against a stubbed `fetch` and checks which page wins, the bank's or
 * the app's, and how many requests that takes. The helper `open` starts the engine with one page
 * of the app, sets the market's rules, asks for the page twice and returns the second answer with
 * the `isLocal` header of each request.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { startEngine } from '../../testing/show-page';
import { MetadataService } from '../metadata-service';

/**
 * `tmxProfileEnabled` is the one member here that must not outlive a page of the bank.
 */
const own = {
  widgets: [],
  secured: true,
  tmxProfileEnabled: true,
  pageOptions: { header: { headerText: 'Home' } },
  pageEvents: { __backActionHandler: { type: 'leave' } },
} as const;
const served = { pages: { home: { preparedWidgets: [] } } };

async function open(answer: () => Response, lumora: Readonly<Record<string, unknown>> = {}) {
  await startEngine({ home: own });
  const store = TestBed.inject(AppStore);
  store._setGlobalConfig(makeGlobalConfig({ lumora }));
  store.setValue('isWKbinary', true);
  // `answer` makes a new response for each request, since a body can be read only once.
  const fetch = vi.fn<typeof globalThis.fetch>(() => Promise.resolve(answer()));
  vi.stubGlobal('fetch', fetch);
  const page = () => firstValueFrom(TestBed.inject(MetadataService).getDocument('home'));
  const found = [await page(), await page()];
  const asked = fetch.mock.calls.map(([, init]) => new Headers(init?.headers).get('isLocal'));
  return { page: found[1], asked };
}

it("takes the bank's page in place of the app's, but for what guards it and what it leaves open, and asks once", async () => {
  const { page, asked } = await open(() => Response.json(served));
  const { secured, pageOptions, pageEvents } = own;
  expect(page).toMatchObject({ secured, pageOptions, pageEvents });
  expect(page).not.toHaveProperty('tmxProfileEnabled');
  // One entry for each of the two files, though the page was asked for twice.
  expect(asked).toEqual(['true', 'true']);
});

it('keeps to its own pages where the bank has none, none that ends, or the market says so', async () => {
  const none = () => new Response('', { status: 404 });
  // Each of the eight events names all eight, itself included, so following them would never end.
  const names = ['a', 'b', 'c', 'd', 'e', 'f', 'g', 'h'];
  const event = {
    'service-name-method': 'Home:call',
    'dynamic-config': Object.fromEntries(names.map((name) => [name, name])),
  };
  const events = Object.fromEntries(names.map((name) => [name, { type: 'dynamic', ...event }]));
  const endless = { pages: { home: { preparedWidgets: [], pageEvents: { a: 'a' }, events } } };
  expect((await open(() => Response.json(endless))).page).toEqual(own);
  // Drops the root services; otherwise the files remembered from the last `open` would answer the
  // next one.
  TestBed.resetTestingModule();
  // One request: the shared file is not asked for once the first has failed.
  expect(await open(none)).toEqual({ page: own, asked: ['true'] });
  TestBed.resetTestingModule();
  expect(await open(none, { defaultSchemaStrategy: true })).toEqual({ page: own, asked: [] });
});
