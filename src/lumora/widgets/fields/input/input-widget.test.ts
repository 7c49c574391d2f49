/*
 * Drives the input widget through its real box and checks what it reports, what it shows and what
 * its value becomes. Changes to inputs go through give, and an empty give({}) precedes the checks
 * of what is drawn after typing or leaving.
 */
import { expect, it } from 'vitest';
import { fill, hooked, place } from '../../testing/place';
import { InputWidget } from './input-widget';

it('tells valid texts from others, and says what is wrong once the field is left', () => {
  const { find, give, element, reported } = place(InputWidget, {
    inputList: {},
    regExp: '^\\d{3}$',
    errorMsg: 'Three digits',
  });
  const box = find('input');
  // "123" matches the three digits and "12" does not, so the same handler reports the first as
  // "valueChanged" and the second as "invalidValue".
  for (const text of ['123', '12']) fill(box, text);
  box?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
  give({});
  // Typing resets the mark that the field was left, so a wrong text raises no message while the
  // customer is still at it.
  expect(element.textContent).not.toContain('Three digits');
  box?.blur();
  give({});
  expect(element.textContent).toContain('Three digits');
  expect(reported).toEqual([
    ['valueChanged', '123'],
    ['invalidValue', '12'],
    ['onEnterPress', '12'],
    ['focusOut', '12'],
  ]);
});

it("holds an amount against its pattern in the bank's notation", () => {
  const { find, widget } = place(InputWidget, { inputList: {}, variation: 'amount', regExp: '^\\d+\\.\\d$' });
  // The comma would fail the pattern as typed. The variation makes this an amount, so it is read
  // as 1234.5 before the test.
  fill(find('input'), '1234,5');
  expect(widget.isValid).toBe(true);
});

it('groups the amount that it is given, and is emptied on demand', () => {
  const { widget, give } = place(InputWidget, { inputList: {}, value: '6400.5', dynCurFormating: true });
  // Only a change of value groups the text, so this change leaves the grouped amount as it is.
  give({ clearValue: false });
  expect(widget.value).toMatch(/^6\s400,5$/);
  give({ clearValue: true });
  expect(widget.value).toBe('');
});

it('has a box once it is configured and its description was tapped', () => {
  const { find, give, tap } = place(InputWidget, { placeholder: 'Message', defaultDesc: 'Add a message' });
  expect(find('input')).toBeNull();
  // The configuration alone would bring the box, but the description holds its place until the
  // tap.
  give({ inputList: {}, showDefaultDesc: true });
  expect(find('input')).toBeNull();
  tap(hooked('lbl4'));
  expect(find('label')?.textContent).toBe('Message');
});

it('shows what a provider makes of a text at once, also where that is the old one', () => {
  const { find, widget, give } = place(InputWidget, { inputList: {}, value: 'AB' });
  // The bound value is "AB" before and after the provider's answer, so the binding sees no change,
  // yet the typed blank has to go from the box.
  widget.events.subscribe(({ type }) => type === 'valueChanged' && (widget.value = 'AB'));
  fill(find('input'), 'AB ');
  give({});
  expect((find('input') as HTMLInputElement).value).toBe('AB');
});
