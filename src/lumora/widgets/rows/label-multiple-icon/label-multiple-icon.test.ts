/*
 * Places the picture row with a few inputs, then checks what is drawn or which events a tap
 * reports. The cases cover what differs between the generations, how codes and lists decide on
 * taps, and when the full button exists. Each test places its own component, so no state passes
 * between them.
 */
import { expect, it } from 'vitest';
import { hooked, place } from '../../testing/place';
import { LabelMultipleIcon, LabelMultipleIconV2 } from './label-multiple-icon';

type Fields = Partial<LabelMultipleIconV2>;

it.each<[Fields['shimmerProps'], boolean]>([
  [undefined, false],
  [{ titleImageLeft: { enabled: true, shimmerState: 'shimmer-light' } }, false],
  [{ titleImageLeft: { enabled: true, shimmerState: 'normal' } }, true],
])('with the loading records %j shows a plain picture: %s', (shimmerProps, shows) => {
  const { find } = place(LabelMultipleIconV2, { titleImageLeft: 'flag.png', shimmerProps });
  expect(find('img') !== null).toBe(shows);
});

it('in the first generation shows that picture at once, and takes taps on the icon in the title', () => {
  // No loading record is given here, which in the second generation would keep the picture out.
  const { find, tap, reported } = place(LabelMultipleIcon, {
    titleImageLeft: 'flag.png',
    titleImageMid: 'c-exchange',
    payload: 7,
  });
  tap(hooked('img-ldr1'));
  expect(find('img')).not.toBeNull();
  expect(reported).toEqual([['imageClicked', 7]]);
});

// The first two cases differ only in the size, which turns the right picture's code from img2 into
// img4. The list lacks that code, so the tap reports nothing.
it.each<[Fields, string, string[]]>([
  [{ valueImageRight: 'a.png', whitelistedClickEvents: ['img2'] }, 'img', ['imageClicked']],
  [{ valueImageRight: 'a.png', whitelistedClickEvents: ['img2'], valueImageSize: [9, 9] }, 'img', []],
  [{ desc: 'More' }, hooked('lbl12'), ['imageClicked']],
  [{ fullButtonText: 'Go', isBlocked: true }, 'button', ['fullActionButtonClicked']],
  [{ checkboxInputs: {} }, 'input', ['checkboxChanged']],
])('with %j, a tap on %s reports %j', (fields, selector, types) => {
  const { tap, reported } = place(LabelMultipleIconV2, fields);
  tap(selector);
  expect(reported.map(([type]) => type)).toEqual(types);
});

it('has no full button until it is told whether the card is blocked', () => {
  expect(place(LabelMultipleIconV2, { fullButtonText: 'Go' }).find('button')).toBeNull();
});
