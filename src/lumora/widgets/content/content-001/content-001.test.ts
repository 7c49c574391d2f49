/*
 * Checks which taps on links and tags are reported, and that a tick is kept in the widget's own
 * inputs.
 */
import { expect, it } from 'vitest';
import { hooked, place } from '../../testing/place';
import { Content001 } from './content-001';

it('reports the links that are listed, and a document whatever the list says', () => {
  const item = { pdfTitle: 'Key facts' };
  // Only lb12 is listed, so the second tag and link2 stay silent, while the document is reported
  // because it passes an empty key.
  const { widget, tap, reported } = place(Content001, {
    colorTag: 'New',
    colorTag1: 'Free',
    link2: 'fees',
    textArrayMultilinks: [{ title: 'Read' }, item],
    whitelistedClickEvents: ['lb12'],
    payload: 7,
  });
  const heard: string[] = [];
  widget.dataFromContentTemp.subscribe(({ type }) => heard.push(type));
  for (const code of ['lbl12', 'lbl20', 'lbl15', 'lbl18-1']) tap(hooked(code));
  // The tag sends the widget's payload, the document its own entry and index.
  expect(reported).toEqual([
    ['colorTagClicked', 7],
    ['link3Clicked', { item, index: 1 }],
  ]);
  expect(heard).toEqual(['colorTagClicked', 'link3Clicked']);
});

it('draws a picture that has no size, and keeps the tick of its box', () => {
  const { widget, tap, find, reported } = place(Content001, {
    imageSrc: { image: 'cover.png' },
    checkboxInputs: { value: 'cover' },
  });
  tap('input');
  expect(find('img')).not.toBeNull();
  // The item is read after the tap, so it already holds the tick.
  expect(reported).toEqual([['checkboxChanged', { item: widget.checkboxInputs, index: 0, checked: true }]]);
  expect(widget.checkboxInputs).toEqual({ value: 'cover', checked: true });
});
