/*
 * Places the row widget with chosen inputs, taps it or gives it new inputs, and compares the
 * events it reports or the elements it renders. The tables of taps come first: on the row, on what
 * is inside it, and on the title's icon under different tap lists. The later tests cover refused
 * changes, focusable parts, placeholders, hiding and the markup of descriptions.
 */
import { describe, expect, it } from 'vitest';
import type { TooltipAnchors } from '../../core/widget-base';
import { hooked, place } from '../../testing/place';
import { LabelIconGroupV2 } from './label-icon-group-v2';

type Fields = Partial<LabelIconGroupV2>;
/**
 * The given fields come last, so a test can replace the title or the payload. The 7 is what events
 * without data of their own carry, as in ['buttonClicked', 7].
 */
const row = (fields: Fields) => place(LabelIconGroupV2, { title: 'Savings', payload: 7, ...fields });
const typesOf = (reported: [string, unknown][]) => reported.map(([type]) => type);

// One tap may report several events, and their order counts: switch, then icon, then button. A
// radio that is already checked stays silent, and so does a row whose title is still a
// placeholder.
describe('a tap on the row', () => {
  it.each<[Fields, string[]]>([
    [{}, ['labelClicked']],
    [{ actionIconVariation: 'next' }, ['iconClicked']],
    [{ actionIconVariation: 'disabled' }, []],
    [
      { isSwitch: true, icon: 'c-edit', isCellClickable: true },
      ['switchToggle', 'iconClicked', 'buttonClicked'],
    ],
    [{ isCheckbox: true, checkboxInputs: {} }, ['checkboxChanged']],
    [{ isCheckbox: true, checkboxInputs: { disabled: true } }, []],
    [{ isCheckbox: true, checkboxInputs: { checked: true }, checkboxType: 'radio' }, []],
    [{ isDisabled: true }, []],
    [{ isSwitch: true, toggleDisabled: true, actionIconVariation: 'disabled' }, []],
    [{ allowClick: false }, []],
    [{ title: '', shimmerProps: { title: { enabled: true, shimmerState: 'shimmer' } } }, []],
  ])('with %j reports %j', (fields, types) => {
    const { tap, reported } = row(fields);
    tap('.lv-body');
    expect(typesOf(reported)).toEqual(types);
  });

  // The whole report is compared, so a tap that also reached the row would fail by its extra
  // event. The switch and the box report their new state, and a link in the list its tag.
  it.each<[Fields, string, unknown[]]>([
    [{ actionButton: { text: 'Pay' }, isCellClickable: true }, 'button', [['buttonClicked', 7]]],
    [{ actionButton: { text: 'Pay' }, disableBtn: true }, 'button', []],
    [{ isSwitch: true }, 'input', [['switchToggle', true]]],
    [
      { isCheckbox: true, checkboxInputs: { checked: true } },
      'input',
      [['checkboxChanged', { item: { checked: false }, index: 0, checked: false }]],
    ],
    [{ text: 'See the', link: 'fees' }, '.lv-link', [['contentLinkClicked', 7]]],
    [{ list: [{ link: 'terms', tag: 'TNC' }] }, 'a', [['deeplink', 'TNC']]],
    [{ fullButtonText: 'Go', isBlocked: false, isHighlight: true }, 'button', []],
    [
      { fullButtonText: 'Go', isBlocked: true, isHighlight: true },
      'button',
      [['fullActionButtonClicked', 7]],
    ],
  ])('is not one on what is inside it: %j', (fields, inside, events) => {
    const { tap, reported } = row(fields);
    tap(inside);
    expect(reported).toEqual(events);
  });
});

// A missing list, ['no-value'] or an object without this widget's key leaves the icon its own tap.
// An empty list, or one without 'ldr6', hands the tap to the row.
it.each<[Fields['whitelistedClickEvents'], string]>([
  [undefined, 'titleIconClicked'],
  [['no-value'], 'titleIconClicked'],
  [['ldr6'], 'titleIconClicked'],
  [[], 'labelClicked'],
  [{ labelIconGroupV2Component: ['ldr3'] }, 'labelClicked'],
  [{ flashCardv2Component: [] }, 'titleIconClicked'],
])('with the tap list %j, a tap on the icon is %s', (whitelistedClickEvents, type) => {
  const { tap, reported } = row({ titleIcon: 'c-information', whitelistedClickEvents });
  tap(hooked('img-ldr6'));
  expect(typesOf(reported)).toEqual([type]);
});

it('puts its switch and its box back when the provider refuses at once', () => {
  const given = { switchValue: false, checkboxInputs: {} };
  const { widget, tap, find } = row({ isSwitch: true, ...given });
  // The old values return while the tap is still being handled, so a binding can see false before
  // and after and leave the browser's own tick standing. That is why the elements are checked and
  // not the inputs.
  widget.events.subscribe(() => Object.assign(widget, given));
  tap('[role="switch"]');
  tap('.tick-box');
  expect([find('[role="switch"]'), find('.tick-box')]).toMatchObject([
    { checked: false },
    { checked: false },
  ]);
});

it('makes buttons only of what the page has an event for', () => {
  const { element, find } = row({
    titleIcon: 'c-information',
    __id__: 'row',
    __events__: { titleIconClicked: { type: 'back' } },
  });
  // Comparing the full list shows that the row itself, without an event here, takes no focus.
  expect([...element.querySelectorAll('[tabindex]')]).toEqual([find(hooked('img-ldr6'))]);
});

it('holds the place of a value until it comes, and then offers it to tooltips', () => {
  const { widget, give, find } = row({});
  let anchors: TooltipAnchors = {};
  // Each emission replaces the one before, so the last check sees the anchors as they are once the
  // value is there.
  widget.tooltipParentElement$.subscribe((all) => (anchors = all));
  expect(find(hooked('lbl8'))).toBeNull();

  give({ shimmerProps: { value: { enabled: true, shimmerState: 'shimmer' } } });
  expect(find(`${hooked('lbl8')} .shimmer`)).not.toBeNull();

  give({ value: '12.00', shimmerProps: undefined, a11yUIUXAria: { value: { ariaLabel: 'twelve' } } });
  expect(find(`${hooked('lbl8')} .visually-hidden`)?.textContent).toBe('twelve');
  expect(anchors).toEqual({ valueTooltip: find(hooked('lbl8')) });
});

it('shows its further lines', () => {
  const { element } = row({ title: undefined, textArray: ['One', 'Two'] });
  expect(element.textContent.trim()).toBe('OneTwo');
});

it('shows placeholder rows until the list comes', () => {
  const { element, give } = row({ layoutVariation: 'list', shimmerCount: 3 });
  expect(element.querySelectorAll('.lumora-list .shimmer')).toHaveLength(3);
  // An empty list counts as arrived: the placeholders go and no rows take their place.
  give({ list: [] });
  expect(element.querySelectorAll('.lumora-list')).toHaveLength(0);
});

// `showWidget: false` hides the row unless it is a document line.
it.each<[Fields, boolean]>([
  [{}, false],
  [{ disableComponent: true }, true],
  [{ showWidget: false }, true],
  [{ showWidget: false, isShowPdfLine: true }, false],
])('with %j is hidden: %s', (fields, hidden) => {
  expect(row(fields).element.hidden).toBe(hidden);
});

// Spoken words replace the markup only when it holds no link, since hiding a link from screen
// readers would put it out of their users' reach. The undefined comes from the missing element.
it.each([
  ['USD <b>12</b>', 'twelve dollars'],
  ['See the <a href="/fees">fees</a>', undefined],
])('has screen readers say of %s: %s', (desc, spoken) => {
  const { find } = row({ desc, a11yUIUXAria: { desc: { ariaLabel: 'twelve dollars' } } });
  expect(find('.markup[aria-hidden] + .visually-hidden')?.textContent).toBe(spoken);
});

// The harmless tag stays but loses its handler, and the script goes together with its text.
it('shows the formatting of a description and nothing that runs', () => {
  const { find } = row({ desc: '<b onclick="x()">Now</b><script>x()</script>' });
  expect(find('.markup')?.innerHTML).toBe('<b>Now</b>');
});
