/*
 * Drives a `LayoutStack` through sheets, full pages, modal screens and questions, and checks which
 * page each layer shows, bottom first. `started` lays a base page called home, so the lists begin
 * with it until the session ends. The last test looks instead at what `SecureFlag` sends to the
 * bridge.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { describe, expect, it, vi } from 'vitest';
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';
import { BridgeService } from '#core/bridge/bridge-service';
import type { OpenEvent } from '#core/domains/meta-event';
import type { PageDocument } from '#core/domains/page';
import { CommonService } from '#core/market/common-service';
import { preparePage } from '../metadata/prepare';
import { startEngine } from '../testing/show-page';
import { Layer } from './layer';
import { LayoutStack } from './layout-stack';
import { SecureFlag } from './secure-flag';

const page: PageDocument = { widgets: [] };
const sheet: PageDocument = { widgets: [], viewmode: 'drawer' };

/**
 * The base layer has to be there first: without one, a full page opens as a modal screen. The
 * mocked lookup ignores fallbacks, so a property that `market` doesn't name is undefined.
 */
async function started(market: Readonly<Record<string, unknown>> = {}) {
  await startEngine({ terms: page, known: { ...page, entry: { type: 'answer' } } });
  vi.spyOn(TestBed.inject(CommonService), 'getLumoraProperty').mockImplementation((name) => market[name]);
  const stack = TestBed.inject(LayoutStack);
  stack.add(new Layer('page', session.scope.child())).show({ page: preparePage('home', page), header: {} });
  return {
    stack,
    open: (id: string, event?: Partial<OpenEvent>, document = sheet) =>
      stack.show(preparePage(id, document), event),
    shown: () => stack.layers().map((layer) => layer.current()?.page.id),
  };
}

describe.each([{ isKESLRefresh: false }, { isKESLRefresh: true }])('sheets where %j', (market) => {
  it('closes with a replacement what it has replaced, and never the page', async () => {
    const { stack, open, shown } = await started(market);
    for (const id of ['form', 'review']) open(id);
    // Where sheets lie on each other, result takes review's place in the upper one, and one close
    // uncovers form. Where one dialog holds them all, its history is form, review, result, and
    // closing skips review.
    open('result', { type: 'replaceDrawerLayout' });
    stack.closeDrawer(1);
    expect(shown()).toEqual(['home', 'form']);
    stack.closeDrawer(5);
    expect(shown()).toEqual(['home']);
  });

  it('opens one page as a modal screen when a provider says so', async () => {
    const { stack, open, shown } = await started(market);
    // The first full page uses this up: fund opens a modal screen, and buy then goes into that
    // same screen.
    stack.screenModalTranserState = 'MODALvsBLOCK';
    for (const id of ['fund', 'buy']) open(id, {}, page);
    expect(shown()).toEqual(['home', 'buy']);
  });

  it('leads back to the page that a sheet with an arrow has replaced, under its own id', async () => {
    const { stack, open, shown } = await started(market);
    open('form');
    // The arrow keeps form in the sheet's history, so back shortens it from form, help to form.
    open('help', { type: 'replaceDrawerLayout', header: { showBackArrow: true } });
    stack.back();
    expect(shown()).toEqual(['home', 'form']);
  });
});

it.each<[string, PageDocument, Partial<OpenEvent>]>([
  ['has only stood in for another', { ...page, standsIn: true }, {}],
  ['was replaced by another', page, { type: 'replaceDrawerLayout' }],
])('leads back past a page that %s', async (_, earlier, event) => {
  const { stack, open, shown } = await started();
  open('earlier', {}, earlier);
  open('result');
  // Either way the base layer's history becomes home, list: a page that stands in is dropped when
  // the next one shows, a replaced one is forgotten right after.
  open('list', event, page);
  stack.back();
  expect(shown()).toEqual(['home']);
});

it('closes only the upper of two sheets that show the same page', async () => {
  const { stack, open, shown } = await started();
  // Within one layer an equal id would take its old place; here each sheet is a layer of its own.
  for (const id of ['fund', 'fund']) open(id);
  stack.closeDrawer(1);
  expect(shown()).toEqual(['home', 'fund']);
});

it('closes modal screens by their number, with the sheets over them', async () => {
  const { stack, open, shown } = await started();
  for (const id of ['a', 'b', 'c']) stack.showScreen(preparePage(id, page), { event: {} });
  open('picker');
  // Of a, b and c the last two go; picker's scope is a child of c's and ends with it.
  stack.closeScreens({ type: 'ModalScreenClose', length: 2 });
  expect(shown()).toEqual(['home', 'a']);
});

it('leaves nothing of a session, and tells nobody who waited for an answer', async () => {
  const { stack, open, shown } = await started();
  open('form');
  const heard = vi.fn();
  stack.ask('terms', {}).subscribe({ next: heard, complete: heard });
  await vi.waitFor(() => expect(shown()).toEqual(['home', 'form', 'terms']));
  session.end({ reason: 'endedByBank', by: 'container' });
  expect(shown()).toEqual([]);
  expect(heard).not.toHaveBeenCalled();
});

it('takes the answer of an entry without showing its page, and fails for a page that there is not', async () => {
  const { stack, shown } = await started();
  // The entry's answer ends the question's scope before `show` is reached.
  expect(await firstValueFrom(stack.ask('known', {}))).toEqual({ data: {} });
  await expect(firstValueFrom(stack.ask('missing', {}))).rejects.toThrow();
  expect(shown()).toEqual(['home']);
});

it('secures the page on top anew after a replacement, and after a screen of the phone', async () => {
  const { open } = await started({ securedPages: ['pin'] });
  const applied = vi.spyOn(TestBed.inject(BridgeService), 'applySecureFlag').mockReturnValue();
  // The effect first runs in the first tick, with card already on top, so home adds no call.
  TestBed.inject(SecureFlag);
  const steps = [
    () => open('card'),
    () => open('pin', { type: 'replaceDrawerLayout' }),
    () => screenOwner.giveTo('phone'),
    () => screenOwner.giveTo('designSystem'),
  ];
  // Without a tick after each step the effect would miss states in between. It runs again only
  // when the computed value changes, as it does at each step here.
  for (const step of steps) {
    step();
    TestBed.tick();
  }
  expect(applied.mock.calls.flat()).toEqual([false, true, false, true]);
});
