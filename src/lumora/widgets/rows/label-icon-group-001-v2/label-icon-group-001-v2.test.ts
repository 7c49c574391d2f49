/*
 * Tests the card row from the outside: a case sets fields, taps an element found by selector, and
 * compares the reported pairs of event type and payload. Other cases look at the rendered text,
 * the classes of the folding description and the elements offered to tooltips. Most build the row
 * through the place helper; the slider case creates the component itself, because it must look at
 * the widget while the event is on its way.
 */
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { describe, expect, it } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import type { TooltipAnchors } from '../../core/widget-base';
import { hooked, place } from '../../testing/place';
import { LabelIconGroup001V2 } from './label-icon-group-001-v2';

type Fields = Partial<LabelIconGroup001V2>;
/**
 * The case's fields are spread last, so they can replace the defaults, as title: '' does further
 * down. The payload 7 is there to be recognised in the reported events.
 */
const row = (fields: Fields) => place(LabelIconGroup001V2, { title: 'Fund', payload: 7, ...fields });

// Each entry holds the fields, the element to tap and the events expected, with an empty list for
// a tap that must stay silent. The payload is the row's own 7 unless the template or a method
// passes another, as for the phone number and the switch.
it.each<[Fields, string, unknown[]]>([
  [{ supportNo: '0800 1' }, hooked('lbl16'), [['phoneNumberClicked', '0800 1']]],
  [{ supportNo: '0800 1', whitelistedClickEvents: ['ldr1'] }, hooked('lbl16'), []],
  [{ icon: 'c-home' }, hooked('img-ldr1'), [['onTitleImageClick', 7]]],
  [{ rightIcon: 'c-edit' }, hooked('img-ldr5'), [['rightIconClicked', 7]]],
  [{ descSec: 'Change' }, hooked('lbl5'), [['textLinkClicked', 7]]],
  [{ actionButton: { text: 'Buy' } }, 'button', [['fullActionButtonClicked', 7]]],
  [{ actionButton: { text: 'Buy' }, actionButtonVariation: 'small' }, 'button', [['buttonClicked', 7]]],
  [{ switchValue: false }, 'input', [['switchToggle', true]]],
  [{ switchValue: false, whitelistedClickEvents: { toggleButton: [] } }, 'input', []],
])('with %j, a tap on %s reports %j', (fields, selector, events) => {
  const { tap, reported } = row(fields);
  tap(selector);
  expect(reported).toEqual(events);
});

it('keeps a tick and reports it', () => {
  const { tap, widget, reported } = row({ checkboxInputs: { value: 'a' } });
  tap('input');
  // The tick has to end up in the widget's own inputs too, not just in the event.
  expect(widget.checkboxInputs).toEqual({ value: 'a', checked: true });
  expect(reported).toEqual([['checkboxChanged', { item: widget.checkboxInputs, index: 0, checked: true }]]);
});

it('keeps the value that comes with the end of a slide', () => {
  const fixture = TestBed.createComponent(LabelIconGroup001V2);
  const widget = Object.assign(fixture.componentInstance, { maxValue: 100, adjustedValue: 10 });
  const seen: unknown[] = [];
  // Notes adjustedValue at the moment of the event. Were the event sent before the value is
  // stored, the third entry would be 10 and not 70.
  widget.events.subscribe(({ type, payload }) => seen.push([type, payload, widget.adjustedValue]));
  fixture.detectChanges();
  // Calls the handler of the slider's output directly, so no drag has to be played.
  fixture.debugElement.query(By.css('lumora-uiux-v2-slider')).triggerEventHandler('rangeSlideEndEmitter', 70);
  expect(seen).toEqual([['rangeSlideEnd', 70, 70]]);
});

it('tells the two rows of chips apart', () => {
  // An empty options list draws no chips, so the button tapped below can only belong to options1.
  const { tap, reported } = row({ options: [], options1: [{ name: 'Year', value: '1Y' }] });
  tap('lumora-widget-basic-v2-chips button');
  expect(reported).toMatchObject([['selectionUpdated', { row: 2, selected: true }]]);
});

it('reads a sentence around the number to call', () => {
  // The fields are given in another order than they are drawn, so the text read below proves the
  // order of the template.
  const { element } = row({ title: '', descFooter: 'today', supportNo: '1', descHeader: 'Call' });
  expect(element.textContent.replace(/\s/g, '')).toBe('Call1today');
});

it('offers its elements to tooltips, and no icon that a highlight hides', () => {
  // The first entry has an image but no text, so the first text on the page is A. That is the one
  // the tooltip must get, with specialChar in front.
  const textArray = [{ descImage: 'c-home' }, { descValue: 'A' }, { descValue: 'B' }];
  const { widget } = row({
    textArray,
    specialChar: '+',
    descSecIcon: 'c-info',
    rightIcon: 'c-edit',
    highlight: true,
  });
  let anchors: TooltipAnchors = {};
  widget.tooltipParentElement$.subscribe((all) => (anchors = all));
  // Sorted, so the order in which the elements are registered does not matter.
  expect(Object.keys(anchors).sort()).toEqual(['descSecIconTooltip', 'descValueTooltip', 'titleTooltip']);
  expect(anchors['descValueTooltip']?.textContent.trim()).toBe('+A');
});

describe('a long description', () => {
  // An unfolded description keeps the first class and gains the second, so folded means the first
  // without the second.
  const folded = '.lumorav2-see-less:not(.lumorav2-see-more)';

  it('opens and folds again, and a new one starts folded', () => {
    const { tap, find, give, reported } = row({ descSeeMore: 'Long', enableShowMore: true });
    tap('.fold');
    expect(find(folded)).toBeNull();
    tap('.fold');
    tap('.fold');
    // After three taps the text stands open. The new text must fold it without a fourth event.
    give({ descSeeMore: 'Longer' });
    expect(find(folded)).not.toBeNull();
    expect(reported.map(([type]) => type)).toEqual(['seeMore', 'seeLess', 'seeMore']);
  });

  it('is whole for a screen reader', () => {
    const { find, give } = row({ descSeeMore: 'Long' });
    // Set before folding is switched on, so neither the clamp nor the link may appear.
    TestBed.inject(AppStore).setValue('isAccessibilityEnabled', true);
    give({ enableShowMore: true });
    expect(find('.lumorav2-see-less, .fold')).toBeNull();
  });
});
