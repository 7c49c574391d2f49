/*
 * Opens small hand-written page documents through the schema and checks either the page data that
 * comes out or what the drawn page shows. The helpers wrap one block or one event in the least
 * page that can hold it, and collect the names of all that was left out on the way. Tests that
 * need drawing hand the document to `showPage`, then answer its requests, tap, and compare the
 * shown texts. Most checks match only the fields they name, so extra fields in the result don't
 * fail them.
 */
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { expect, it } from 'vitest';
import type { MetaEvent } from '#core/domains/meta-event';
import type { ContentWidget } from '#core/domains/page';
import { FdmService } from '../../stores/fdm-service';
import { Cell } from '../../testing/sample';
import { showPage } from '../../testing/show-page';
import { openSchema } from './schema';

/**
 * The page stands beside the shared tables under the name `page`, by which it is then opened. A
 * refused page throws with the collected names, so that a failing test tells what was dropped.
 */
function read(page: object, shared: object = {}) {
  const leftOut: string[] = [];
  const document = openSchema([{ pages: { page } }, shared], (what) => leftOut.push(what))('page');
  if (!document) throw new Error(leftOut.join());
  return { document, leftOut };
}

/**
 * `more` is spread last, so a `layout-structure` in it replaces the one widget. The test for tabs
 * uses that to get a block with no widget at all.
 */
const cell = (title: string, more: object = {}) => ({
  'layout-structure': { widget: [{ 'lib-ref': 'test-cell', id: 'cell', 'ui-field': { title } }] },
  ...more,
});

/**
 * The event stands on the block, not on the widget. One that can't be read gives undefined here
 * instead of throwing, and the table of events below relies on that.
 */
const readEvent = (event: unknown, shared?: object) => {
  const { document } = read(
    { preparedWidgets: [cell('A', { 'layout-event': { itemClicked: event } })] },
    shared,
  );
  return (document.widgets[0] as ContentWidget)['layout-event']?.['itemClicked'];
};

// The page and the shared tables both have a lifecycle `line`, and the shared one is empty. The
// label can only show if the page's own entry holds. The event `pay`, on the other hand, comes
// from the shared tables alone.
it('draws a page as the bank writes it, with what its tables hold', async () => {
  const { document } = read(
    {
      preparedWidgets: [
        cell('', {
          'layout-event': { itemClicked: 'pay' },
          'layout-lifecycle': { source: 'line' },
        }),
      ],
      lifecycles: {
        line: {
          init: {
            type: 'service',
            'service-name-method': 'SampleFdm:line',
            data: { response: { responseMapper: { cell: { note: 'label.of', payload: 'id' } } } },
          },
        },
      },
    },
    {
      lifecycles: { line: {} },
      events: {
        pay: {
          type: 'dynamic',
          methodName: 'Sample:pay',
          argMap: ['payload'],
          'dynamic-config': {
            paid: { 'target-page': 'test-second', headerText: 'Paid', headerWidget: cell('Thank you') },
          },
          extendsConfig: 'failures',
        },
      },
      dynamicConfigs: { failures: { more: { type: 'back' } } },
    },
  );
  const { answer, shown, tap, sample, stage } = await showPage(document, { widgets: [] });
  // The mapper takes `note` from the path `label.of`, which gives "B", and `payload` from `id`,
  // which gives "b". The answer's `title` has no path, so it must not reach the widget.
  await answer({ label: { of: 'B' }, id: 'b', title: 'not asked for' });
  expect(shown()).toEqual(['B']);

  // `argMap` asks for the payload, so the "b" mapped above must come first among the arguments.
  // The answer `more` is an outcome that only `extendsConfig` brings in, while `paid` stands in
  // the event itself.
  await tap();
  expect(sample.calls.at(-1)).toEqual(['b', expect.objectContaining({ payload: 'b' })]);
  await answer({ key: 'more' });
  expect(stage.back).toHaveBeenCalled();
  await tap();
  await answer('paid');
  // The header's widget had no events of its own. The empty `layout-event` shows that it went
  // through the same reading as a block of the page.
  expect(stage.show.mock.lastCall?.[1]).toMatchObject({
    header: { headerText: 'Paid', headerWidget: { 'layout-event': {} } },
  });
});

it.each<[string, unknown]>([
  ['no record', 5],
  ['a block without widgets', { id: 'empty' }],
  ['a widget without a name', { 'layout-structure': { widget: [{ id: 'x' }, null] } }],
  ['a repeater without its pages', { layoutType: 'repeater-layout', option: {} }],
  ['a source that nobody has', cell('B', { 'layout-lifecycle': { init: { methodName: 'Nobody:line' } } })],
  [
    'a source that its provider lacks',
    cell('B', { 'layout-lifecycle': { init: { methodName: 'Sample:no' } } }),
  ],
  [
    'a part of the store that nobody has',
    cell('B', { 'layout-lifecycle': { init: { type: 'fdm-redux', data: { 'bind-scope': 'no.data' } } } }),
  ],
  ['a guard that nobody has', cell('B', { 'layout-lifecycle': { canActivate: 'Nobody:isOffered' } })],
])('leaves out %s, and shows all else', async (_, wrong) => {
  // The block that must show has flaws too: a name that no table holds, a method without a
  // provider, and a number as its class. Each may cost it that one field, but not the block.
  const events = { itemClicked: 'unheard', other: { type: 'dynamic', methodName: 'Nobody:pay' } };
  const right = cell('A', { cssClass: 5, 'layout-event': events });
  const { document, leftOut } = read({ preparedWidgets: [wrong, right], pageEvents: 'none' });
  const { shown, settle } = await showPage(document);
  await settle();
  expect(shown()).toEqual(['A']);
  // Only the right block has an `itemClicked`, so this report can't stem from the wrong one.
  expect(leftOut).toContain('event "itemClicked"');
});

// Each row has an event as served and what it must become, where undefined means that it is
// dropped. An event's own `back` wins over its target page, and a `dynamic` one without a method
// opens its page. Null in `argMap` turns into an empty text and keeps its place, so that `payload`
// stays the second argument. `failureEvent` serves both `error` and `refused`.
it.each<[object, Partial<MetaEvent> | undefined]>([
  [{ type: 'back', 'target-page': 'p' }, { type: 'back' }],
  [
    { 'screen-event': { type: 'ModalScreenClose', length: 2 }, 'target-page': 'p' },
    { type: 'modal', 'screen-event': { type: 'ModalScreenClose', length: 2 } },
  ],
  [
    { type: 'dynamic', 'target-page': 'p' },
    { type: 'open', 'target-page': 'p' },
  ],
  [
    { type: 'linkoutKT', linkoutOption: { link: 'ADA' } },
    { type: 'linkoutKT', options: { link: 'ADA' } },
  ],
  [
    { type: 'linkoutR47', options: { link: 'X', argConfig: { type: 'fdm-service', methodName: 'x' } } },
    undefined,
  ],
  [
    { 'additional-events': [{ type: 'CLOSEDRAWER' }, 5] },
    { type: 'stay', 'additional-events': [{ type: 'CLOSEDRAWER' }] },
  ],
  [
    { type: 'dynamic', methodName: 'HelpandsupportFdm:open', argMap: [null, 'payload'] },
    { 'service-name-method': 'HelpAndSupport|Help:open', 'service-arguments-mapper': ['', 'payload'] },
  ],
  [
    { type: 'dynamic', methodName: 'Sample:pay', 'dynamic-config': { failureEvent: { type: 'back' } } },
    { 'dynamic-config': { error: { type: 'back' }, refused: { type: 'back' } } },
  ],
  [
    { type: 'dynamic', methodName: 'Sample:pay', 'dynamic-config': { LIMIT_FAIL: { type: 'back' } } },
    { 'dynamic-config': { LIMIT_FAIL: { type: 'back' }, refused: { type: 'back' } } },
  ],
  [{ type: 'unheard' }, undefined],
])('reads the event %j', (given, expected) => {
  const event = readEvent(given);
  // `toMatchObject` needs an object to compare with, so a dropped event has a check of its own.
  if (expected) expect(event).toMatchObject(expected);
  else expect(event).toBeUndefined();
});

it('gives each part of an accordion the widgets of its role, and its entries all others', async () => {
  const widget = ['accordionSectionHeader', 'preview', 'any'].map((role) => ({
    'lib-ref': 'test-cell',
    id: role,
    role,
  }));
  // These paths lie one level deeper than usual, under `items`, and must still be found by role.
  // The header's path comes from `initResponseMap` instead, so both sources have to be merged.
  const responseMapper = { preview: { title: 'hint' }, any: { title: 'name' } };
  const { document } = read({
    preparedWidgets: [
      {
        inheritData: { all: 'Questions', items: [{ name: 'A', hint: '?' }] },
        'layout-structure': { widget },
        'layout-lifecycle': {
          init: { type: 'inherit', data: { response: { responseMapper: { items: responseMapper } } } },
          initResponseMap: { accordionSectionHeader: { title: 'all' } },
        },
      },
    ],
  });
  const { shown, tap } = await showPage(document);
  expect(shown()).toEqual(['Questions', 'A', '', '?']);
  // The tap takes away the preview's hint, "?", and leaves the other three texts.
  await tap(2);
  expect(shown()).toEqual(['Questions', 'A', '']);
});

// Each row but the last has one sign: an event lifted out of `__widget`, a field, a carousel's
// event, or the bank's own name for the view. The plain cell must get no view.
it.each<[string | undefined, object]>([
  ['accordion', cell('A', { 'layout-event': { __widget: { __accordionExpanded: { type: 'back' } } } })],
  ['tabs', { isEqualTabs: true, 'layout-structure': { widget: [] } }],
  ['horizontal-view', cell('A', { event: { indexChange: { type: 'back' } } })],
  ['accordion', cell('A', { viewmode: 'ACRDN-GR' })],
  [undefined, cell('A')],
])('takes a block for %s by what it holds', (viewmode, block) => {
  expect(read({ preparedWidgets: [block] }).document.widgets[0]).toMatchObject({ viewmode });
});

// The block has no sign among its fields, events or roles, so the reader gives it no view. What is
// drawn must follow from the entries.
it('takes a list whose entries have pages for an accordion', async () => {
  const inheritData = [{ accordionBody_layoutName: 'test-second' }];
  const block = cell('A', { inheritData, 'layout-lifecycle': { init: { type: 'inherit' } } });
  const { element, shown } = await showPage(read({ preparedWidgets: [block] }).document);
  expect(shown()).toEqual(['A', '']);
  expect(element.querySelector('lumora-accordion-view')).not.toBeNull();
});

// The empty `option` names no method, so the reader has to go on to the lifecycle.
it("finds a repeater's source where other blocks have theirs", () => {
  const init = { methodName: 'Sample:lines' };
  const layout = { layoutType: 'repeater-layout', layoutIdMap: {}, option: {}, 'layout-lifecycle': { init } };
  expect(read({ preparedWidgets: [layout] }).document.widgets).toMatchObject([
    { option: { 'service-name-method': 'Sample:lines' } },
  ]);
});

// A delay alone starts nothing. Once the interval says that the carousel plays, the delay wins:
// 3000 with an interval of 5 gives 3000. Without a delay the interval itself counts, as with 4000.
it.each([
  [{ autoplayDelay: 3000 }, undefined],
  [{ autoplayDelay: 3000, autoplayInterval: true }, 3000],
  [{ autoplayDelay: 3000, autoplayInterval: 5 }, 3000],
  [{ autoplayInterval: 4000 }, 4000],
])('lets a carousel play as %j says', (fields, autoplayInterval) => {
  expect(read({ preparedWidgets: [cell('A', fields)] }).document.widgets[0]).toMatchObject({
    swiper: { autoplayInterval },
  });
});

it('leaves what the customer has set in a widget while the store changes elsewhere', async () => {
  const data = { 'bind-scope': 'testShelf.data', response: { responseMapper: { cell: { count: 'count' } } } };
  const { document } = read({
    preparedWidgets: [cell('A', { 'layout-lifecycle': { init: { type: 'fdm-redux', data } } })],
  });
  const { fixture, settle } = await showPage(document);
  await settle();
  const widget = fixture.debugElement.query(By.directive(Cell)).componentInstance as Cell;
  // Written straight into the widget, as a customer's input would be. The first dispatch leaves
  // `count` in the store as it was, so 7 must stay. The second makes it 1, and the widget has to
  // follow.
  widget.count = 7;
  const store = TestBed.inject(FdmService);
  store.dispatch('testShelf', 'fetchedAction', []);
  expect(widget.count).toBe(7);
  store.dispatch('testShelf', 'addAction', 1);
  expect(widget.count).toBe(1);
});

// An empty record is still a group, with an empty list, while 5 is no record and goes.
it('takes a section without items for an empty one', () => {
  const { document } = read({ preparedWidgets: [{ layoutType: 'section', items: [{}, 5] }] });
  expect(document.widgets).toMatchObject([{ items: [{ items: [] }] }]);
});

// The outcome `no` is the event itself, which asks for the same table again. Without a stop,
// reading would recurse until the stack overflows.
it('ends where shared outcomes lead back to themselves', () => {
  const again = { type: 'dynamic', methodName: 'Sample:decide', extendsConfig: 'again' };
  expect(readEvent(again, { dynamicConfigs: { again: { no: again } } })).toMatchObject({
    'dynamic-config': { no: { 'dynamic-config': {} } },
  });
});

// `leave` is no event of the widget but a key in the block's `layout-event`, and the tap must
// reach it. The full selector in `lib-ref` has to be shortened for the widget to be found, and the
// `events` among its fields must do no harm.
it("lets a widget's events name those of its block, and gives it nothing but inputs", async () => {
  const document = read({
    preparedWidgets: [
      {
        'layout-event': { leave: { type: 'back' } },
        'layout-structure': {
          widget: [
            {
              'lib-ref': 'lumora-widget-basic-test-cell',
              'ui-field': { title: 'A', events: 'none' },
              events: { itemClicked: 'leave' },
            },
          ],
        },
      },
    ],
  }).document;
  const { tap, stage } = await showPage(document);
  await tap();
  expect(stage.back).toHaveBeenCalled();
});

it('finds the events of accordions, tabs and carousels where the bank keeps them', () => {
  // Three places at once: events written out under `__widget`, a name under `_widget` that leads
  // to the table, and the carousel's `event`. The tag among the last is no event and must end up
  // in `swiper`.
  const block = cell('A', {
    'layout-event': { __widget: { tabSelect: { type: 'back' } }, _widget: 'ofTooltips' },
    event: { slideChange: { type: 'back' }, sitecatalystOption: { methodName: 'SampleFdm:tag' } },
  });
  const events = { ofTooltips: { tooltipClosure: { type: 'back' } } };
  const { document } = read({ preparedWidgets: [block], events });
  expect(document.widgets[0]).toMatchObject({
    'layout-event': {
      tabSelect: { type: 'back' },
      tooltipClosure: { type: 'back' },
      slideChange: { type: 'back' },
    },
    swiper: { sitecatalystOption: { methodName: 'Sample:tag' } },
  });
});

it('draws all else where a widget or a tab has values of the wrong kind, or null', async () => {
  const widget = (ref: string, fields: object) => ({
    'layout-structure': { widget: [{ 'lib-ref': ref, 'ui-field': fields }] },
  });
  const tabs = {
    viewmode: 'TAB',
    'layout-lifecycle': { init: { type: 'inherit' } },
    inheritData: [{ title: 'A' }],
  };
  // Null for `showWidget` must count as absent, not as false, or the wizard would be hidden. The
  // nulls among options and messages fall away, so "Hello" is still found.
  const { document } = read({
    preparedWidgets: [
      widget('v2-chips', { options: {} }),
      widget('v2-label-icon-group', { variation: 7 }),
      { ...tabs, 'layout-structure': { widget: [] } },
      {
        ...widget('v2-step-wizard', {}),
        'layout-lifecycle': { init: { type: 'inherit' } },
        inheritData: { showWidget: null, options: [null, { messages: [null, { msg: 'Hello' }] }] },
      },
      widget('test-cell', { title: 'Last', events: null }),
    ],
  });
  const { element } = await showPage(document);
  // "Last" stands in the final block, so finding it after "Hello" shows that no block before it
  // stopped the drawing.
  expect(element.textContent).toMatch(/Hello.*Last/);
  expect(element.querySelector('[hidden]')).toBeNull();
});
