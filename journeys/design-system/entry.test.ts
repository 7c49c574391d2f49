/*
 * Types, taps and picks in the fields for text, amounts, passwords and dates, and checks both what
 * the host is told and what the field shows. Keys often go to the page and not to an element, so
 * they also prove where the focus is. For the calendars, the tests try a choice that is not
 * allowed first and then one that is, and the reports must carry the second alone.
 */
import { expect, it } from 'vitest';
import { openSample, reportsOf } from '../support/samples';

it('keeps the caret where a refused key was typed, and in the box when it is cleared', async () => {
  const sample = await openSample('input', 'Filled');
  const box = sample.getByLabel('Payee', { exact: true });
  await box.tap();
  // The caret goes to the front, the "1" is refused, and the "A" lands before "Mira Tolland". Had
  // the refused key moved the caret to the end, the "A" would stand there.
  for (const key of ['Home', '1', 'A']) await box.press(key);
  await sample.getByRole('button', { name: 'Clear' }).tap();
  // Typed without naming a box, so it arrives only if clearing has left the focus in it.
  await sample.page().keyboard.type('B');
  await expect
    .poll(() => reportsOf(sample))
    .toEqual(['focusIn undefined', 'valueChange "AMira Tolland"', 'valueChange ""', 'valueChange "B"']);
});

it('gives a large amount that is left empty its placeholder, and tells of leaving once', async () => {
  const sample = await openSample('text-box', 'Empty');
  await sample.getByLabel('You send').press('Enter');
  await expect.poll(() => reportsOf(sample)).toContain('valueChange "0.00"');
  // Enter leaves the box, which also loses the focus, and the two together must make one report.
  expect((await reportsOf(sample)).filter((report) => report.startsWith('focusout'))).toHaveLength(1);
});

it('turns a fitted amount into a box by one tap', async () => {
  const sample = await openSample('amount-field', 'With an icon');
  await sample.getByLabel('Amount').tap();
  await sample.locator('.amount:not(.shown) input:focus').waitFor();
});

it.each([
  ['Filled', 'password'],
  ['Stays plain', 'text'],
])('shows the password of "%s", which is of type %s after a tap elsewhere', async (caption, type) => {
  const sample = await openSample('password-field', caption);
  await sample.getByRole('button', { name: 'Show password' }).tap();
  // The password is plain text in both cases here. The tap on the heading is what hides the first
  // again and leaves the second.
  await sample.locator('input[type=text]').waitFor();
  await sample.getByRole('heading').tap();
  await sample.locator(`input[type=${type}]`).waitFor();
});

it('picks no holiday, and any other day by keyboard', async () => {
  const sample = await openSample('calendar', 'One working day');
  await sample.getByRole('button', { name: '26 March 2027' }).tap({ force: true });
  await sample.getByText('Mon, 15 Mar 2027').waitFor();
  // The holiday is not picked, but the keys go on from it: 26 March and a week is 2 April, and one
  // day back is 1 April.
  for (const key of ['ArrowDown', 'ArrowLeft', 'Enter']) await sample.page().keyboard.press(key);
  await sample.getByRole('button', { name: 'Set' }).tap();
  await expect
    .poll(() => reportsOf(sample))
    .toEqual(['setOutputDate {"dateFrom":"01/04/2027","dateTo":"01/04/2027","pickedDate":"01/04/2027"}']);
});

it('sets no range that is too long', async () => {
  const sample = await openSample('calendar', 'A week at most');
  const set = sample.getByRole('button', { name: 'Set' });
  const tap = (date: number) => sample.getByRole('button', { name: `${date} March 2027` }).tap();
  await tap(10);
  // From the 10th to the 17th are eight days with both ends counted, one too many. Tapping the
  // 11th then moves the start and keeps the end, which makes seven.
  await tap(17);
  await sample.getByText('Longest trip in days: 7').waitFor();
  expect(await set.isDisabled()).toBe(true);
  await tap(11);
  await set.tap();
  await expect
    .poll(() => reportsOf(sample))
    .toEqual(['setOutputDate {"dateFrom":"11/03/2027","dateTo":"17/03/2027"}']);
});

it('puts typed dates in order before it measures them', async () => {
  const sample = await openSample('date-range-calendar', 'Typed or tapped');
  await sample.getByLabel('To', { exact: true }).fill('01012026');
  await sample.getByRole('alert').waitFor();
  // The first day is now later than the last, 20 January against 1 January. The two are exchanged,
  // which clears the error, and the boxes show them exchanged as well.
  await sample.getByLabel('From').fill('20012026');
  await sample.getByRole('button', { name: 'Set' }).tap();
  await expect
    .poll(() => reportsOf(sample))
    .toEqual([
      'errorChange true',
      'errorChange false',
      'setOutputDate {"dateFrom":"01/01/2026","dateTo":"20/01/2026"}',
    ]);
  expect(await sample.getByLabel('From').inputValue()).toBe('01 / 01 / 2026');
});

it('brings months at both ends as it is scrolled, and those of a year by its chip', async () => {
  const sample = await openSample('date-range-calendar', 'Date of birth');
  const list = sample.locator('.calendar-list');
  const month = (name: string) => sample.getByRole('grid', { name });
  await list.scrollIntoViewIfNeeded();
  expect(await month('May 1988').count()).toBe(0);
  // The months before and after are not in the list until its ends are reached, so both ends are
  // scrolled to in turn.
  await list.evaluate((months) => months.scrollTo(0, 0));
  await month('May 1988').waitFor();
  await list.evaluate((months) => months.scrollTo(0, months.scrollHeight));
  await month('December 1988').waitFor();
  await sample.getByRole('button', { name: '1987', exact: true }).tap();
  await month('January 1987').waitFor();
});
