/*
 * Places the widget with chosen inputs and checks the condition for its button, then what taps on
 * a link, the note and the checkbox report.
 */
import { expect, it } from 'vitest';
import { hooked, place } from '../../testing/place';
import { IntroPage } from './intro-page';

it('has its button only while the loading record is enabled', () => {
  const { give, find } = place(IntroPage, { isButton: true, text: 'Start' });
  expect(find('button')).toBeNull();
  give({ shimmerProps: { text: { enabled: true } } });
  expect(find('button')).not.toBeNull();
});

it('reports a link and the note, and keeps the tick that it reports', () => {
  const { widget, tap, reported } = place(IntroPage, {
    introImageLabel: { title: 'Questions?' },
    introFeatures: [{ title: 'Safe' }, { link: 'Rates' }],
    showFooterDown: true,
    checkboxInputs: { value: 'skip' },
    payload: 7,
  });
  // The taps run in the order of the reports expected below. `lbl7-1` is the link of the second
  // feature, since the index counts from 0.
  for (const element of [hooked('lbl7-1'), hooked('footer'), 'input']) tap(element);
  expect(widget.checkboxInputs).toEqual({ value: 'skip', checked: true });
  expect(reported).toEqual([
    ['featureLinkEvent', 7],
    ['imageClicked', 7],
    ['actionClicked', { item: widget.checkboxInputs, index: 0 }],
  ]);
});
