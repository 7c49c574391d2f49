/*
 * Types into a rendered field and compares what `valueChange` reports with what the box shows.
 * `enter` plays the entries in order and hands back the box and the list of reports, which goes on
 * filling when a test later sends events or leaves the box.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { expect, it } from 'vitest';
import { InputField } from './input';

const amount = { variation: 'lumorav2-amount-field16', thousandSeparator: ',', decimalSeparator: '.' };

/** Each of `entries` comes in at the end: one character is a key, more are pasted, none empties the box. */
function enter(inputs: Partial<InputField>, entries: string[]) {
  TestBed.configureTestingModule({ providers: [provideRouter([])] });
  const fixture = TestBed.createComponent(InputField);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  const reported: string[] = [];
  fixture.componentInstance.valueChange.subscribe((text) => reported.push(text));
  fixture.detectChanges();
  const box = (fixture.nativeElement as HTMLElement).querySelector('input') as HTMLInputElement;
  box.focus();
  for (const data of entries) {
    // An empty entry is falsy and so becomes the new value itself; others are appended to what the
    // rules left there.
    box.value = data && box.value + data;
    box.dispatchEvent(
      new InputEvent('input', { data, inputType: data ? 'insertText' : 'deleteContentBackward' }),
    );
    fixture.detectChanges();
  }
  return { box, reported };
}

// A refused entry adds no report. With `maxLimit` 4, "1234" gives "1,234", the next "5" is
// refused, yet ".5" still fits because only digits before the decimal sign count. A limit of 0 is
// none. The `g` pattern keeps its `lastIndex` between calls of `test`, and must accept "A" and
// "A1" all the same.
it.each<[Partial<InputField>, string[], string[]]>([
  [{ restrictType: 'NumericOnly' }, ['1,234', 'x', '5'], ['1234', '12345']],
  [{ restrictType: 'AlphaOnly' }, ['A', '1', '', '1'], ['A', '']],
  [
    { regexValidation: true, regExToValidate: 'code', regex: { code: /^[A-Z]\d*$/g } },
    ['A', '1', 'B'],
    ['A', 'A1'],
  ],
  [{ variation: 'lumorav2-numeric-only-input', maxLimit: 4 }, ['12 34 5', '12 34', '5'], ['1234']],
  [{ maxLimit: 0 }, ['A', 'b'], ['A', 'Ab']],
  [{ ...amount, maxLimit: 4 }, ['1234', '5', '.', '5'], ['1,234', '1,234.', '1,234.5']],
  [{ ...amount, prefix: 'JPY' }, ['12.50', '1,250'], ['1,250']],
  [
    { variation: 'lumorav2-date-with-slash' },
    ['4', '/', '7', '/', '1988', '1'],
    ['4', '04', '04 / 7', '04 / 07', '04 / 07 / 1988'],
  ],
  [{ variation: 'lumorav2-date-with-slash' }, ['4.7.1988'], ['04 / 07 / 1988']],
  [{ variation: 'lumorav2-numeric-with-spaces' }, ['4000-12345'], ['4000 1234 5']],
])('with %j makes of %j the reports %j, and shows the last', (inputs, entries, reports) => {
  const { box, reported } = enter(inputs, entries);
  expect(reported).toEqual(reports);
  // The last report is also what a refused entry must leave in the box.
  expect(box.value).toBe(reports.at(-1));
});

it('lets the keyboard finish its word before the rules judge it', () => {
  const { box, reported } = enter({ restrictType: 'AlphaNumeric', maxLimit: 4 }, []);
  // Seven characters against a limit of 4 stay untouched while `isComposing` is on.
  box.value = "chen'da";
  box.dispatchEvent(new InputEvent('input', { isComposing: true }));
  expect([box.value, reported]).toEqual(["chen'da", []]);
  box.value = '陳大!';
  box.dispatchEvent(new Event('compositionend', { bubbles: true }));
  expect([box.value, reported]).toEqual(['陳大', ['陳大']]);
});

it.each([
  ['lumorav2-numeric-with-slash', '12/29'],
  ['lumorav2-input-regex-validation', '1229'],
])('as %s reports once, when it is left', (variation, text) => {
  // Spreading the string makes four single keys, none of which may report.
  const { box, reported } = enter({ variation }, [...'1229']);
  expect(reported).toEqual([]);
  box.blur();
  expect(reported).toEqual([text]);
});
