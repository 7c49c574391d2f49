/*
 * Checks that a tap moves the single choice to another offer and that the cheapest one is
 * labelled.
 */
import { expect, it } from 'vitest';
import { hooked, place } from '../../testing/place';
import { Tandrill } from './tandrill';

it('marks the cheapest offer, and keeps to one choice', () => {
  const options = [
    { title: 'A year', value: '12', lowest: true },
    { title: 'Two years', value: '24' },
  ];
  const { widget, element, tap, reported } = place(Tandrill, { options, selectedTxn: '12' });
  tap(`${hooked('chk-1')} input`);
  const boxes = element.querySelectorAll<HTMLInputElement>('[type=radio]');
  expect([...boxes].map(({ checked }) => checked)).toEqual([false, true]);
  // The expected value is read from the widget, so the choice it keeps and the one it reports must
  // agree.
  expect(reported).toEqual([['singleItemCheckBoxTick', { value: widget.selectedTxn, title: 'Two years' }]]);
  expect(element.textContent).toBe('A yearLowest interestTwo years');
});
