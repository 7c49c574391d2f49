/*
 * Checks how one amount field moves between the market's notation, which it shows, and the bank's,
 * which its form sends. beforeEach renders the field with limits in the bank's notation; the tests
 * then type into it, focus it or fill it, and compare what it shows with amountIn, writtenIn or
 * the message.
 */
import { beforeEach, expect, it } from 'vitest';
import { loadRecord } from '../../testing/record';
import '../../toolkit/toolkit';
import { showMarkup } from '../../toolkit/templates';
import { amountIn, fillAmount, writtenIn } from './amounts';
import renderField from './field.hbs';
import './steps';
import { parameters } from '../calls/post';
import { enteredIn } from './send';

beforeEach(() => {
  loadRecord({ currentBusinessId: 'RU' });
  document.body.innerHTML = '<form name="loan"></form>';
  const input = { 'data-min': '500', 'data-max': '20000.5' };
  const form = document.forms[0] as HTMLFormElement;
  showMarkup(form, renderField({ id: 'amount', label: 'Amount', isAmount: true, input }));
});

const field = () => document.getElementById('amount') as HTMLInputElement;
const message = () => document.getElementById('amountErrorMsg')?.textContent;

/**
 * Setting a value fires no event, so the input event is sent by hand. It has to bubble, because
 * the handlers are bound to the document.
 */
function paste(text: string): void {
  field().focus();
  field().value = text;
  field().dispatchEvent(new InputEvent('input', { bubbles: true }));
  field().blur();
}

it.each([
  ['1234,5', '1\u00a0234,50', '1234.50', ''],
  ['0,50', '0,50', '0.50', 'Please enter at least 500.'],
  ['0', '0,00', '0.00', 'Please enter an amount above zero.'],
  ['20 000,51', '20\u00a0000,51', '20000.51', 'Please enter no more than 20\u00a0000,5.'],
])('takes %j as %j, and sends %j', (typed, shown, sent, problem) => {
  paste(typed);
  // A broken limit only adds a message: 20000.51 is 0.01 too much and is still what the form
  // sends.
  expect([field().value, amountIn('amount'), message()]).toEqual([shown, sent, problem]);
  expect(parameters(enteredIn('loan').fields ?? {})).toContainEqual(['amount', sent]);
  // It can be corrected where it was left.
  field().focus();
  expect(field().value).toBe(shown.replace('\u00a0', ''));
});

it("writes the bank's own amounts over wrong ones", () => {
  paste('0');
  fillAmount('amount', '12000.00');
  expect([field().value, amountIn('amount'), message()]).toEqual(['12\u00a0000,00', '12000.00', '']);
});

it('gives payments the amount as it shows, also while the customer is still in the field', () => {
  paste('1234,5');
  // The focus takes the space out of the field; writtenIn writes the amount anew and has it again.
  field().focus();
  expect([field().value, writtenIn('amount')]).toEqual(['1234,50', '1\u00a0234,50']);
});

it('keeps all decimals of a price', () => {
  field().dataset['decimals'] = 'any';
  fillAmount('amount', '0.4865');
  expect([field().value, amountIn('amount')]).toEqual(['0,4865', '0.4865']);
});

it('leaves an amount selected for whoever comes by the keyboard', () => {
  fillAmount('amount', '12000.00');
  // The focus shortens the text from nine characters to eight, and the selection has to survive
  // that.
  field().select();
  field().focus();
  expect([field().value, field().selectionStart, field().selectionEnd]).toEqual(['12000,00', 0, 8]);
});

it('takes digits at the end only, where they come in from the right', () => {
  loadRecord({ currentBusinessId: 'RU', isAtmAmountTypeReq: 'true' });
  fillAmount('amount', '12.34');
  // Puts the caret behind the 1; the key press has to move it behind all five characters of 12,34.
  field().setSelectionRange(1, 1);
  field().dispatchEvent(new KeyboardEvent('keydown', { key: '5', bubbles: true }));
  expect(field().selectionStart).toBe(5);
});
