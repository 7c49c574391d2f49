/*
 * Places the cell with a few fields, taps it or hands it new ones, and compares what is reported,
 * drawn or offered as a tooltip anchor. The cases go through the rendered elements rather than
 * calling the cell's handlers, so the template's bindings are tested together with the class.
 */
import { expect, it } from 'vitest';
import type { TooltipAnchors } from '../../core/widget-base';
import { hooked, place } from '../../testing/place';
import { Cell001 } from './cell-001';

/**
 * The case's fields are spread last so that they can replace these two. The payload 7 is what
 * comes back from taps whose binding names no detail of its own.
 */
const cell = (fields: Partial<Cell001>) => place(Cell001, { productType: 'Savings', payload: 7, ...fields });

it.each<[Partial<Cell001>, string, unknown[]]>([
  [{ switchValue: false }, 'input', [['switchToggle', true]]],
  [{ switchValue: true }, hooked('tgl'), [['switchToggle', false]]],
  [{ switchValue: true, toggleDisabled: true }, 'input', []],
  [{ buttonText: 'Switch' }, 'button', [['actionButtonClicked', 7]]],
  [{ buttonList: [{ text: 'Send' }] }, 'button', [['buttonListClicked', 'Send']]],
  [{ currencyAdd: 'Add' }, 'button', [['buttonClicked', 7]]],
  [{ fullButtonText: 'Unlock', isBlocked: true }, 'button', [['viewStatementclicked', 7]]],
  [{ actionIconName: 'c-more', whitelistedClickEvents: [] }, hooked('img-ldr6'), [['topIconClicked', 7]]],
  [{ icon: 'c-eye' }, hooked('img4'), [['iconImageclicked', 7]]],
  [{ icon: 'c-eye', whitelistedClickEvents: [] }, hooked('img4'), [['labelClicked', 7]]],
])('with %j reports one tap on %s once', (fields, inside, events) => {
  const { tap, reported } = cell(fields);
  tap(inside);
  // The whole list is compared, so a tap on an inner button that also reached the row around it
  // would add a labelClicked and fail.
  expect(reported).toEqual(events);
});

it('opens its bubble by the icon and closes it by the cross', () => {
  const { element, tap } = cell({ actionIconName: 'c-information', alertMsg: 'Pending' });
  tap(hooked('img-ldr6'));
  expect(element.textContent).toContain('Pending');
  tap('.lumora-alert-cross-div');
  expect(element.textContent).not.toContain('Pending');
});

it.each([
  [5, true],
  [3, false],
])('shows three of %i pictures without sizes, and a tag: %s', (length, hasTag) => {
  const titleImage = Array.from({ length }, () => ({ titleImage: 'face.png' }));
  const { element } = cell({ titleImage, titleImgLimiter: 3, titleImgTag: 'more' });
  expect([element.querySelectorAll('img').length, element.textContent.includes('more')]).toEqual([3, hasTag]);
});

it('offers its elements to tooltips as they come', () => {
  const { widget, give } = cell({ imageIcon: 'c-card' });
  let anchors: TooltipAnchors = {};
  widget.tooltipParentElement$.subscribe((all) => (anchors = all));
  expect(Object.keys(anchors)).toEqual(['iconTooltip']);
  // A percentage of 0 still counts as content: the bar is drawn and its toolTip anchor appears.
  give({ value: '1.00', progessBarPercent: 0, actionIconName: 'c-more' });
  expect(Object.keys(anchors).sort()).toEqual([
    'iconTooltip',
    'imageRgtIconTooltip',
    'toolTip',
    'valueTooltip',
  ]);
});
