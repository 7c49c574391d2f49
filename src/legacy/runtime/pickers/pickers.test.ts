/*
 * Plays the customer against the pickers: a test offers something for the one field on the page,
 * taps its way through what opens, then compares the text shown with the value behind it. Record
 * and field are made anew before each test, so a test has to offer its choices before it taps. The
 * closing table asks the day rule directly, without opening anything.
 */
import { beforeEach, expect, it } from 'vitest';
import type { UnreadAmount } from '#base/money';
import { loadRecord } from '../../testing/record';
import '../../toolkit/toolkit';
import { showMarkup } from '../../toolkit/templates';
import { clearText, fieldWithId } from '../fields/field';
import renderField from '../steps/field.hbs';
import { canBeChosen, type Days, offerDays } from './calendar';
import { updateCProfile } from '../profile/profile';
import { offerOptions, offerPayers } from './options';

beforeEach(() => {
  // The names begin with Sunday, while the calendar test expects a week that begins with Monday.
  loadRecord({ uiDateFormat: 'dd/MM/yyyy', daysOfWeek: ['So', 'Mo', 'Di', 'Mi', 'Do', 'Fr', 'Sa'] });
  // Openers are kept by element, so this new field has none from the test before.
  showMarkup(document.body, renderField({ id: 'choice', label: 'Choice', isPicker: true }));
});

const chosen = () => [fieldWithId('choice')?.value, clearText(fieldWithId('choice') as HTMLInputElement)];
/**
 * A selector that finds nothing is passed over, and shows only in a later expectation.
 */
const tap = (selector: string) => document.querySelector<HTMLElement>(selector)?.click();

it('lets a field be chosen from a list, and keeps the choice of who leaves it', () => {
  const options = ['one', 'two'].map((value) => ({ value, label: `The ${value}` }));
  offerOptions('choice', { title: 'Which?', options, chosen: 'one' });
  tap('#choice');
  expect(document.activeElement?.textContent.trim()).toBe('The one');
  tap('[data-close]');
  expect(chosen()).toEqual(['The one', 'one']);
  tap('#choice');
  // Options are numbered from zero, so "1" is 'two'.
  tap('[data-option="1"]');
  expect([...chosen(), document.querySelector('dialog')]).toEqual(['The two', 'two', null]);
});

it('shows what the accounts hold by now, also of the one that is chosen', () => {
  const daily = (amount: string) => ({
    accountId: 'Daily',
    accountName: 'Daily',
    balInfo: [
      {
        balanceId: 'AVAILABLE_BALANCE',
        balanceValue: amount as unknown as UnreadAmount,
        balanceCurrency: 'EUR',
      },
    ],
  });
  // No choice is passed, yet the only account is expected in the field at once, its balance in the
  // remark.
  offerPayers('choice', [daily('900.00')]);
  const remark = () => document.querySelector('#choiceRemark')?.textContent;
  expect(remark()).toContain('900');
  const accountClusters = [{ catagoryCode: '1', objAccountInfoTab: [daily('20.00')] }];
  // Storing the profile also publishes the change, so the remark has to be renewed without a tap.
  updateCProfile({ status: 'success', errorCode: '0000', accountClusters }, 'test');
  expect([remark(), ...chosen()]).toEqual([expect.stringContaining('20'), 'Daily', 'Daily']);
  tap('#choice');
  expect(document.querySelector('[data-option]')?.textContent).toContain('20');
  tap('[data-close]');
});

it('lets a field be a day, from month to month within its bounds', () => {
  offerDays('choice', { title: 'When?', days: () => ({ earliest: '2027-01-20', latest: '2027-02-10' }) });
  tap('#choice');
  const isOff = (selector: string) => document.querySelector<HTMLButtonElement>(selector)?.disabled;
  expect([isOff('[data-previous]'), isOff('[data-day="2027-01-19"]')]).toEqual([true, true]);
  expect(document.querySelector('.calendar-days')?.textContent.trim()).toMatch(/^MoDi/);
  // Held from before the click, so that `isConnected` tells whether this very button outlives the
  // change of month.
  const next = document.querySelector<HTMLButtonElement>('[data-next]');
  next?.click();
  // The arrow stays, and with it the focus.
  expect([next?.isConnected, next?.disabled, isOff('[data-day="2027-02-11"]')]).toEqual([true, true, true]);
  tap('[data-day="2027-02-10"]');
  expect(chosen()).toEqual(['10/02/2027', '2027-02-10']);
});

it("takes the bank's days in any of its forms", () => {
  const days = () => ({ earliest: '20/01/2027', latest: 'tomorrow' });
  offerDays('choice', { title: 'When?', days, chosen: '02/02/2027' });
  expect(chosen()).toEqual(['02/02/2027', '2027-02-02']);
  tap('#choice');
  tap('[data-previous]');
  // A day before the earliest: the tap must neither choose it nor close the calendar, or the next
  // tap would find nothing.
  tap('[data-day="2027-01-19"]');
  tap('[data-day="2027-01-20"]');
  expect(chosen()).toEqual(['20/01/2027', '2027-01-20']);
});

// The keys are year and month without a leading zero: 20245 is May 2024, which blocks the 3rd and
// 4th. 20241 is January, so its 4 must not block 4 December, although 202412 begins alike.
it.each<[string, Days, boolean]>([
  ['2024-05-04', { blockedDates: { 20245: '3, 4' } }, false],
  ['2024-12-04', { blockedDates: { 20241: '4', 202412: '5' } }, true],
  // A Saturday.
  ['2024-05-04', { blockedWeekdays: ['sat'] }, false],
  ['2024-05-04', { blockedWeekdays: ['sun', 'Mon'] }, true],
])('knows whether %s can be chosen with %j', (day, days, expected) => {
  expect(canBeChosen(day, days)).toBe(expected);
});
