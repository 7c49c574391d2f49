import { beforeEach, expect, it, vi } from 'vitest';
import { clearField } from '../fields/field';
import { KT } from '../../record/record';
import { loadRecord } from '../../testing/record';
import { findTemplate } from '../../toolkit/templates';
import { goToStep } from './go-to-step';
import { newPasswordFields } from './new-password';
import { enableDisableContinueBtn } from './steps';

beforeEach(() => {
  loadRecord({
    passwordRegexRules: [{ regex: '[0-9]', weight: 1, hintsContent: 'Add a digit.' }],
    commonErroRetypePwd: 'Not the same.',
    dobMinAge: '18',
    dobMax: { dobMaxDay: '9', dobMaxMonth: '5', dobMaxYear: '2001' },
    globalMasking: { maskingChar: '*', isRequired: true },
  });
  KT.signon.userId = 'robin';
});

const button = () => document.querySelector('button');

it.each([
  { fields: '<input required value="1" />', isReady: true },
  { fields: '<input required value="1" /><input required />', isReady: false },
  { fields: '<input required value="1" /><input />', isReady: true },
  { fields: '<input required value="1" /><div hidden><input required /></div>', isReady: true },
  { fields: '<input required value="12" minlength="3" />', isReady: false },
  { fields: '<input required value="**" data-mask="**" data-unmask="123" minlength="3" />', isReady: true },
  { fields: '<input required value="1" class="field-validation-error" />', isReady: false },
  { fields: '<input required value="harbour" data-check="password" />', isReady: false },
  { fields: '<input required value="harbour1" data-check="password" />', isReady: true },
  { fields: '<input required value="har1" data-check="password" />', isReady: false },
  { fields: '<input required value="12345678" data-check="password" />', isReady: false },
  { fields: '<input required value="har bour1" data-check="password" />', isReady: false },
  { fields: '<input required value="1-Robin-1" data-check="password" />', isReady: false },
  { fields: '<input required value="2020-01-01" data-check="birthDate" />', isReady: false },
  { fields: '<input required value="2001-05-10" data-check="birthDate" />', isReady: false },
  { fields: '<input required value="2001-05-09" data-check="birthDate" />', isReady: true },
  { fields: '<input type="checkbox" id="box" />', box: 'box', isReady: false },
  { fields: '<input type="checkbox" id="box" checked />', box: 'box', isReady: true },
])('with $fields the customer can go on: $isReady', ({ fields, box, isReady }) => {
  document.body.innerHTML = `<div id="step">${fields}</div><button id="go"></button>`;
  enableDisableContinueBtn('step', 'go', box);
  expect(button()?.disabled).toBe(!isReady);
});

const field = (id: string) => document.getElementById(id) as HTMLInputElement;
const message = (id: string) => document.getElementById(`${id}ErrorMsg`)?.textContent;

/** As a customer fills in a field: into it, the text, and out again. */
function fill(id: string, text: string): void {
  field(id).focus();
  field(id).value = text;
  field(id).dispatchEvent(new Event('input', { bubbles: true }));
  field(id).blur();
}

function show(fields: readonly object[]): void {
  const markup = fields.map((view) => findTemplate('step-field')?.(view)).join('');
  document.body.innerHTML = `<div class="step" id="step" data-continue="go">${markup}</div><button id="go"></button>`;
}

it('takes a new password when both fields agree at that moment', () => {
  show(newPasswordFields('my'));
  fill('myNewPassword', 'harbour');
  expect(message('myNewPassword')).toBe('Add a digit.');
  fill('myNewPassword', 'harbour1');
  fill('myConfirmPassword', 'harbour1');
  expect([message('myNewPassword'), button()?.disabled]).toEqual(['', false]);

  fill('myNewPassword', 'harbour2');
  expect([message('myConfirmPassword'), button()?.disabled]).toEqual(['Not the same.', true]);
});

it('hides what was typed once the customer leaves the field, and shows it to him when he returns', () => {
  show([{ id: 'DOB', label: 'Date of birth', cover: 'ALL', input: { type: 'date' } }]);
  fill('DOB', '1985-04-12');
  expect([field('DOB').value, field('DOB').dataset['unmask'], button()?.disabled]).toEqual([
    '**********',
    '1985-04-12',
    false,
  ]);
  field('DOB').focus();
  expect([field('DOB').value, field('DOB').type]).toEqual(['1985-04-12', 'date']);

  field('DOB').blur();
  clearField(field('DOB'));
  field('DOB').focus();
  expect([field('DOB').value, field('DOB').type]).toEqual(['', 'date']);
});

it('lets whoever returns by the keyboard type over what was hidden', () => {
  show([{ id: 'CARDNO', label: 'Card number', cover: 'CREDIT_CARD' }]);
  fill('CARDNO', '4000000000012840');
  const card = field('CARDNO');
  card.select();
  card.focus();
  expect([card.value, card.selectionStart, card.selectionEnd]).toEqual(['4000000000012840', 0, 16]);
});

const pressEnter = (id: string) =>
  field(id).dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));

it('says on Enter what is still missing, and leads there', () => {
  show([
    { id: 'CVV', label: 'Security code' },
    { id: 'DOB', label: 'Date of birth' },
  ]);
  fill('CVV', '123');
  pressEnter('CVV');
  expect([message('CVV'), message('DOB')]).toEqual(['', 'Please fill this in.']);
  expect(document.activeElement).toBe(field('DOB'));
  field('DOB').dispatchEvent(new Event('input', { bubbles: true }));
  expect(message('DOB')).toBe('');
});

it('presses the button of its own step on Enter', () => {
  show([{ id: 'CVV', label: 'Security code' }]);
  document.body.insertAdjacentHTML('afterbegin', '<button id="other"></button>');
  const pressed = vi.fn();
  document.addEventListener('click', ({ target }) => pressed((target as Element).id), { once: true });
  field('CVV').value = '123';
  field('CVV').focus();
  pressEnter('CVV');
  expect(pressed.mock.calls).toEqual([['go']]);
});

it('lets the customer turn back while the next step still comes in', async () => {
  document.body.innerHTML =
    '<div class="steps"><div class="step" id="first"></div><div class="step" id="second" hidden></div></div>';
  goToStep('second');
  goToStep('first', 'reverse');
  await vi.waitFor(() => expect(document.getElementById('second')?.hidden).toBe(true));
  expect(document.getElementById('first')?.hidden).toBe(false);
});

it.each([
  ['the list is empty', [], 'You have none.'],
  ['none has come', undefined, 'Please try again later.'],
  ['its entries have no ids', [{}], 'Please try again later.'],
])('says in place of a list: %s', (_, list, text) => {
  expect(String(findTemplate('empty-list')?.({ list, none: 'You have none.' }))).toContain(text);
});
