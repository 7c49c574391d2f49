/*
 * Checks forms drawn from field descriptions by what the customer would notice: what an input
 * holds after typing, and whether the button of the step is enabled. Most cases draw fields into
 * `place`, set a value and send a bubbling `input` event, then read the page. The page is built
 * anew before each case, while a second drawing within one case replaces the first. The last cases
 * need no typing and ask `largestAmount` directly.
 */
import { beforeEach, expect, it } from 'vitest';
import type { DescribedField } from '#base/described-field';
import { loadRecord } from '../../testing/record';
import { elementWithId } from '../../toolkit/elements';
import '../../toolkit/toolkit';
import { parameters } from '../calls/post';
import { enteredIn } from '../steps/send';
import '../steps/steps';
import { describedIn, largestAmount, showDescribedFields } from './described-fields';

beforeEach(() => {
  loadRecord({ currentBusinessId: 'RU' });
  document.body.innerHTML = `<form name="payee" class="step" id="add" data-continue="next"><div id="place"></div></form>
    <button id="next"></button>`;
});

/**
 * Only capitals and digits are valid here, yet small letters are expected to be raised, not
 * dropped: " se 4-5" becomes "SE45", which just meets the minimum of 4.
 */
const account: DescribedField = {
  fieldKey: 'ACCOUNTNUMBER',
  fieldLabel: 'IBAN',
  validation: [
    { key: 'ValidChars', value: 'A-Z0-9' },
    { key: 'UpperCase', value: 'true' },
    { key: 'MinLength', value: '4' },
  ],
};
/**
 * Key and value differ in case, so a test can tell the code that is sent ("ours") from the word
 * that is shown ("Ours").
 */
const choice = (...values: string[]): DescribedField => ({
  fieldKey: 'TRANSFERTYPE',
  fieldLabel: 'Charges',
  fieldDispType: 'DROPDOWN',
  values: values.map((value) => ({ key: value.toLowerCase(), value })),
});

/**
 * Returns what the field holds once the listeners have run, or undefined where no such input was
 * drawn.
 */
function type(id: string, text: string): string | undefined {
  const field = elementWithId(id, HTMLInputElement);
  if (field) field.value = text;
  field?.dispatchEvent(new Event('input', { bubbles: true }));
  return field?.value;
}
/**
 * A missing button counts as not being able to go on.
 */
const canGoOn = () => elementWithId('next', HTMLButtonElement)?.disabled === false;

it('lets the customer go on once all that was described is there, and only with what is allowed', () => {
  showDescribedFields('place', [account, choice('Ours')]);
  expect(canGoOn()).toBe(false);
  expect([type('ACCOUNTNUMBER', ' se 4-5'), canGoOn()]).toEqual(['SE45', true]);
  expect([...parameters(enteredIn('payee').fields ?? {})]).toContainEqual(['TRANSFERTYPE', 'ours']);

  // A single value is filled in by itself; with two and no proposal nothing is chosen, so the
  // complete account number isn't enough.
  showDescribedFields('place', [account, choice('Ours', 'Theirs')]);
  type('ACCOUNTNUMBER', 'SE45');
  expect(canGoOn()).toBe(false);
});

it('takes digits of another script also among letters', () => {
  showDescribedFields('place', [account]);
  expect(type('ACCOUNTNUMBER', 'se\u0664\u0665')).toBe('SE45');
});

it.each(['PAYEENAMEmtu', 'NICKNAME', 'PURPOSE'])(
  'wants %s where the bank says so, else only what it can need',
  (fieldKey) => {
    const canStayEmpty = (told: object) => {
      showDescribedFields('place', describedIn([{ fieldKey, ...told }]));
      return canGoOn();
    };
    // The bank's own `isOptional` overrides the default, which lets the first two keys stay empty
    // but not PURPOSE.
    expect([canStayEmpty({ isOptional: false }), canStayEmpty({})]).toEqual([false, fieldKey !== 'PURPOSE']);
  },
);

it('knows an amount by its key, where the bank has neither a word nor a look for it', () => {
  showDescribedFields(
    'place',
    describedIn([{ fieldKey: 'AMOUNT', validation: [{ key: 'Max', value: '9.50' }] }]),
  );
  const label = document.querySelector("label[for='AMOUNT']")?.textContent;
  expect([label, elementWithId('AMOUNT', HTMLInputElement)?.dataset['max']]).toEqual(['Amount', '9.50']);
});

// What is too much goes from just before the caret: with the caret after the 3, "4081|3|7220"
// loses that 3 and not its last digit. Spaces and dashes don't count towards the 8.
it.each([
  ['4081 7220-99', 12, '40817220'],
  ['408137220', 5, '40817220'],
])('keeps of %j, entered up to place %i, what the number has room for', (entered, caret, kept) => {
  const validation = [
    { key: 'ValidChars', value: '0-9' },
    { key: 'MaxLength', value: '8' },
  ] as const;
  showDescribedFields('place', [{ fieldKey: 'ACCOUNTNUMBER', fieldLabel: 'Account', validation }]);
  const field = elementWithId('ACCOUNTNUMBER', HTMLInputElement);
  if (!field) throw new Error('It has not been drawn.');
  field.value = entered;
  // The caret must be placed before the event, as the expected result depends on it.
  field.setSelectionRange(caret, caret);
  field.dispatchEvent(new Event('input', { bubbles: true }));
  expect(field.value).toBe(kept);
});

// Seven digits lie within the bounds of 5 and 9 and are still refused: the key ZIP brings a check
// of its own besides the lengths.
it.each([
  ['1234', false],
  ['12345', true],
  ['1234567', false],
  ['123456789', true],
])('takes the ZIP code %j: %s', (code, isRight) => {
  const validation = [
    { key: 'MinLength', value: '5' },
    { key: 'MaxLength', value: '9' },
  ] as const;
  showDescribedFields('place', [{ fieldKey: 'ZIP', fieldLabel: 'ZIP code', validation }]);
  type('ZIP', code);
  expect(canGoOn()).toBe(isRight);
});

// The rule `Max` comes before a `MAX` among the values; with neither there is no limit.
it.each<[Partial<DescribedField>, string | undefined]>([
  [{ validation: [{ key: 'Max', value: '500' }], values: [{ key: 'MAX', value: '900' }] }, '500'],
  [{ values: [{ key: 'MAX', value: '900' }] }, '900'],
  [{}, undefined],
])('takes the largest amount of %j', (field, largest) => {
  expect(largestAmount({ fieldKey: 'AMOUNT', fieldLabel: 'Amount', ...field })).toBe(largest);
});
