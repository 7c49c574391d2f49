/*
 * Draws the input template with a fixed offer and checks when the customer can go on and what a
 * new first day does to a last day already chosen. draw fills the body and then attaches the
 * pickers, as the page does. The tests act through the fields, the calendar and clicks, and read
 * the result from the button or from enteredRaise.
 */
import { beforeEach, expect, it } from 'vitest';
import { readDecimal } from '#base/money';
import { loadRecord } from '#legacy/testing/record';
import { pickDay } from '#legacy/runtime/pickers/calendar';
import '#legacy/runtime/steps/steps';
import '#legacy/runtime/steps/terms';
import { fillAmount } from '#legacy/runtime/steps/amounts';
import { showMarkup } from '#legacy/toolkit/templates';
import '#legacy/toolkit/toolkit';
import renderInput from './input.hbs';
import { enteredRaise, inputView, type Offer, offerChoices } from './raise';

beforeEach(() => loadRecord({ uiDateFormat: 'dd/MM/yyyy' }));

function draw(needs: Offer['needs'] = {}): void {
  const offer = {
    least: readDecimal('1100.00'),
    most: readDecimal('1500.00'),
    startDates: { earliest: '2027-03-10', latest: '2027-04-09' },
    maxDays: 5,
    reasons: [],
    needs,
  };
  showMarkup(document.body, renderInput(inputView({ currency: 'RUB' }, offer)));
  document.querySelector('.step')?.removeAttribute('hidden');
  offerChoices(offer);
}

const canGoOn = () => !document.querySelector<HTMLButtonElement>('#tcliContinue')?.disabled;
const tap = (selector: string) => document.querySelector<HTMLElement>(selector)?.click();

it('waits for what the card requires, and for nothing else', () => {
  draw();
  // Below the least amount of 1100, so the button stays disabled; 1200 lies within the range.
  fillAmount('tcliPreferredCreditLimitValue', '1000');
  expect(canGoOn()).toBe(false);
  fillAmount('tcliPreferredCreditLimitValue', '1200');
  expect(canGoOn()).toBe(true);

  draw({ startDate: true, terms: true });
  fillAmount('tcliPreferredCreditLimitValue', '1200');
  pickDay('tcliStartDate', '2027-03-10');
  expect(canGoOn()).toBe(false);
  tap('#tcliTnc');
  expect(canGoOn()).toBe(true);
});

// With five days at most, the 12th allows days up to the 16th, so the 14th stays. The 15th comes
// after it, so the last day is emptied. From the 10th, the 14th is exactly the fifth day.
it.each([
  ['2027-03-12', '2027-03-14'],
  ['2027-03-15', ''],
  ['2027-03-10', '2027-03-14'],
])('with %s as the first day, the last is %j', (first, last) => {
  draw();
  pickDay('tcliEndDate', '2027-03-14');
  tap('#tcliStartDate');
  tap(`[data-day="${first}"]`);
  expect(enteredRaise()).toMatchObject({ startDate: first, endDate: last });
});
