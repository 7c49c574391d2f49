/*
 * Places the amount box, types, leaves, taps or gives new properties, then checks what it reports
 * and holds.
 */
import { expect, it } from 'vitest';
import { fill, place } from '../../testing/place';
import { Input007V2 } from './input-007-v2';

const western = { thousandSeparator: ',', decimalSeparator: '.' };
const continental = { thousandSeparator: '.', decimalSeparator: ',' };

// The emptied box is still reported because it held 1,234.00 on focus. With `keptInputValue` the
// typed decimals decide: "2500" has none and becomes "2,500".
it.each([
  [{}, '50', '50', '50.00'],
  [{}, '.5', '0.5', '0.50'],
  [{}, '', '', ''],
  [{ keptInputValue: true }, '2500', '2500', '2,500'],
  [{ keptInputValue: true }, '7.5', '7.5', '7.5'],
  [continental, '1234,5', '1234,5', '1.234,50'],
])('with %j reports "%s" in place of a grouped amount', (fields, typed, inputValue, formatedValue) => {
  const { find, reported } = place(Input007V2, { ...western, ...fields, formatedValue: '1,234.00' });
  fill(find('input'), typed);
  find('input')?.blur();
  expect(reported).toMatchObject([
    ['valueChanged', { isFromFocusIn: true }],
    ['valueChanged', { inputValue, formatedValue, isFromFocusIn: false }],
  ]);
});

// The box is never left here, so the held amount stays "5": a repeated "5" is swapped for the
// previous "70", while "900" differs and stands.
it('keeps what is being typed when the page repeats the old amount, and takes a new one', () => {
  const { find, give, widget } = place(Input007V2, { formatedValue: '5' });
  fill(find('input'), '70');
  give({ formatedValue: '5', textValueLeft: 'A new rate' });
  expect(widget.formatedValue).toBe('70');
  give({ formatedValue: '900' });
  expect(widget.formatedValue).toBe('900');
});

// Nothing held and nothing typed means no event at all, hence undefined. With the bypass, focus
// and blur both report, and the last one is checked.
it.each([
  [false, undefined],
  [true, { inputValue: '', formatedValue: '', isFromFocusIn: false, id: 'sold', value: '' }],
])('reports a box that stays empty only if asked to (%s)', (bypassDefaultValue, change) => {
  const { find, reported } = place(Input007V2, { id: 'sold', placeholder: '0.00', bypassDefaultValue });
  find('input')?.focus();
  find('input')?.blur();
  expect(reported.at(-1)?.[1]).toEqual(change);
});

// An empty tap list mutes the line just as disabling does, yet `staysWhenDisabled` keeps the
// widget in sight.
it.each([
  [{}, true],
  [{ disableComponent: true }, false],
  [{ whitelistedClickEvents: { input007V2WhitelistedClickEvents: [] } }, false],
])('with %j opens on a tap: %s', (fields, opens) => {
  const { element, find, tap } = place(Input007V2, { ...fields, defaultDesc: 'Enter an amount' });
  tap('.entry-line');
  expect(find('input') !== null).toBe(opens);
  expect(element.hidden).toBe(false);
});
