/*
 * Checks how a page document becomes a prepared page. The tests of order, of named events and of
 * legacy ways call `preparePage` directly on small documents. The others start the engine with a
 * page called "home" and ask `MetadataService` for it, so that words, market rules, the page rule
 * and failures take their real path.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it, onTestFinished, vi } from 'vitest';
import { settings } from '#base/settings';
import type { ContentWidget } from '#core/domains/page';
import { DomainRegistry } from '#core/domains/registry';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import {
  back,
  block,
  call,
  namedBy,
  page,
  pageView,
  provider,
  ruling,
  section,
  textsIn,
  toLegacy,
  withCountryCode,
} from '../builders';
import { text } from '../testing/sample';
import { startEngine } from '../testing/show-page';
import { withoutLegacyWays } from './legacy-ways';
import { MetadataService } from './metadata-service';
import { preparePage } from './prepare';

const cell = (id: string, more?: Partial<ContentWidget>) => ({ ...block('test-cell', { id }), ...more });
const prepared = (id: string) => firstValueFrom(TestBed.inject(MetadataService).getPreparedMeta(id));

it('lets numbered blocks change places among themselves', () => {
  // The numbered blocks hold the first and third places. Sorted they are c (1) and a (3), and they
  // fill those places in turn, while b keeps the middle.
  const widgets = [cell('a', { sequence: 3 }), cell('b'), cell('c', { sequence: 1 })];
  expect(preparePage('p', { widgets }).preparedWidgets.map(({ id }) => id)).toEqual(['c', 'b', 'a']);
});

it('looks up the events and lifecycles that blocks name, also in their stand-ins', () => {
  const named = cell('a', { 'layout-event': { itemClicked: 'leave' }, 'layout-lifecycle': 'inherits' });
  const tables = {
    events: { leave: { type: 'back' } },
    lifecycles: { inherits: { init: { type: 'inherit' } } },
  } as const;
  const found = {
    'layout-event': { itemClicked: tables.events.leave },
    'layout-lifecycle': tables.lifecycles.inherits,
  };
  const widgets = [{ ...named, widgetOnFailure: { error: named } }];
  expect(preparePage('p', { ...tables, widgets }).preparedWidgets).toMatchObject([
    { ...found, widgetOnFailure: { error: found } },
  ]);
  // Without the tables the first name looked up fails. Events are resolved before lifecycles, so
  // the message names "leave" and not "inherits".
  expect(() => preparePage('p', { widgets })).toThrow('"leave"');
});

it('gives each caller a copy with its words and without what is excluded', async () => {
  const document = page({
    title: `${text.Btn_Go}: ${text.Hdr_Title}`,
    tag: pageView(withCountryCode('Home')),
    pageRule: ruling(['extra'], provider('Sample').excluded),
    blocks: [section({}, [cell('extra'), cell('usual')])],
  });
  const before = structuredClone(document);
  await startEngine({ home: document });
  // Both come from the one document in the registry. Any change written into it would show in the
  // comparison with `before`.
  const [one, other] = [await prepared('home'), await prepared('home')];
  expect(one).toMatchObject({
    pageOptions: { header: { headerText: 'Go: Your "accounts"' } },
    sitecatalystOption: { overwriteData: { pageName: expect.stringMatching(/^[A-Z]{2} Home$/) } },
    preparedWidgets: [{ items: [{ items: [{ id: 'usual' }] }] }],
  });
  expect(one.pageOptions).not.toBe(other.pageOptions);
  expect(document).toEqual(before);
});

// The rule's value is a key in the record of the usual text. A key without a text there, or no
// value at all, falls back to the usual one.
it.each([
  ['Btn_Go', 'Go'],
  ['Btn_Gone', 'Your "accounts"'],
  [undefined, 'Your "accounts"'],
])('lets the market name another text: %s', async (title, shown) => {
  await startEngine({ home: page({ title: namedBy('trial.title', text.Hdr_Title), blocks: [] }) });
  TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig({ lumora: { trial: { title } } }));
  expect((await prepared('home')).pageOptions?.header?.headerText).toBe(shown);
});

it.each([
  [{ here: 'Btn_Go', there: 'Btn_Sit' }, 'Go'],
  [{ there: 'Btn_Sit' }, 'Sit'],
])('lets the market name a text of another module: %j', async (trial, shown) => {
  const lounge = textsIn('other', { lounge: { Btn_Sit: 'Sit' } })('lounge');
  // The inner rule comes first in the placeholder and is tried first. The outer one carries the
  // module and page of `lounge`, so "Btn_Sit" is looked for there and not beside the usual text.
  const title = namedBy('trial.there', namedBy('trial.here', text.Hdr_Title), lounge);
  await startEngine({ home: page({ title, blocks: [] }) });
  TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig({ lumora: { trial } }));
  expect((await prepared('home')).pageOptions?.header?.headerText).toBe(shown);
});

it('leaves out what leads to legacy pages only, where there are none', () => {
  const there = toLegacy('ADA');
  const { decide, lines } = provider('Sample');
  // The first block has only the way and goes altogether. The second also has lines to show, so it
  // stays and loses just its event. The third has one outcome that leads elsewhere, which keeps
  // the whole event.
  const widgets = [
    block('test-cell', { id: 'way', on: { itemClicked: there } }),
    block('test-cell', { id: 'list', from: lines, on: { itemClicked: there } }),
    block('test-cell', { id: 'choice', on: { itemClicked: call(decide, { yes: there, no: back }) } }),
  ];
  expect(withoutLegacyWays(preparePage('p', { widgets })).preparedWidgets).toMatchObject([
    { id: 'list', 'layout-structure': { widget: [{ events: {} }] } },
    { id: 'choice', 'layout-structure': { widget: [{ events: { itemClicked: { type: 'dynamic' } } }] } },
  ]);
});

it('fails for a page that is not there, or does not come in time', async () => {
  await startEngine();
  await expect(prepared('home')).rejects.toThrow('no page "home"');

  // The fake clock has to be in place before the page is asked for, or the timeout would run on
  // the real one.
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  vi.spyOn(TestBed.inject(DomainRegistry), 'page').mockReturnValue(new Promise(() => {}));
  // The expectation is attached before the clock moves, so the rejection finds a handler when it
  // comes.
  const waiting = expect(prepared('home')).rejects.toThrow('Timeout');
  await vi.advanceTimersByTimeAsync(settings.services.callTimeout);
  await waiting;
});
