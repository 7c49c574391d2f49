/*
 * Moves each slider to its end and checks that the widget keeps the new value and reports it. The
 * values are compared as numbers, although a range input holds text.
 */
import { expect, it } from 'vitest';
import { fill, place } from '../../testing/place';
import { OptionSliderWidget, RedeemSlider, SelectionSlider } from './sliders';

/**
 * Reads the end from the drawn range itself, so a test does not repeat how the control sets it.
 */
function toEnd(widget: HTMLElement): void {
  const range = widget.querySelector('input');
  fill(range, range?.max ?? '');
}

it('lets an amount reach its maximum, and keeps it', () => {
  const { widget, element, reported } = place(RedeemSlider, { minValue: 10, maxValue: 240, stepValue: 10 });
  toEnd(element);
  // The change comes first and the end of the slide second, both with the same amount.
  expect([widget.value, ...reported]).toEqual([240, ['sliderValueChanged', 240], ['rangeSlideEnd', 240]]);
});

it('lets a share reach what is available', () => {
  const { widget, element, reported } = place(SelectionSlider, { availableValue: 70 });
  toEnd(element);
  // The scale runs to 100, so 70 shows that availableValue is what stops the handle.
  expect([widget.adjustedValue, reported.at(-1)]).toEqual([70, ['rangeSlideEnd', 70]]);
});

it('keeps and reports the chosen option', () => {
  const { widget, element, reported } = place(OptionSliderWidget, {
    optionSliderOptions: [{ value: 6 }, { value: 12 }],
  });
  toEnd(element);
  // The widget keeps only the option's value, 12, while the report carries the whole option.
  expect([widget.sliderValue, ...reported]).toEqual([12, ['selectedRangeValue', { value: 12 }]]);
});
