/*
 * Checks lists of options and a dropdown by what they report and by what is ticked or shown
 * afterwards.
 */
import { expect, it } from 'vitest';
import { openSample, reportsOf } from '../support/samples';

it('ticks a card by its text, and not by its link', async () => {
  const sample = await openSample('paged-option-list-v2', 'Groups');
  await sample.getByText('Details').tap();
  await sample.getByText('Fire and theft').tap();
  // Takes the type out of each report. The link gives "linkClicked" alone, so its card stays
  // without a tick.
  await expect
    .poll(async () => (await reportsOf(sample)).map((report) => /"type":"(\w+)"/.exec(report)?.[1]))
    .toEqual(['linkClicked', 'checkboxChanged']);
  expect(await sample.getByRole('checkbox', { name: /Luggage/ }).isChecked()).toBe(false);
  expect(await sample.getByRole('checkbox', { name: /Contents/ }).isChecked()).toBe(true);
});

it('shows the next page while the end of the list is in sight', async () => {
  const sample = await openSample('paged-option-list-v2', 'Page by page');
  // Nothing is scrolled here: the end of the first page is in sight, and that alone brings the
  // next.
  await expect.poll(() => sample.getByRole('radio').count()).toBe(3);
});

it('lets a dropdown be answered by finger and by keys', async () => {
  const sample = await openSample('drpdwn-sel-v2', 'Chosen');
  const field = sample.getByRole('button');
  const { keyboard } = sample.page();
  await field.tap();
  await sample.getByText('Yearly').tap();
  await expect.poll(() => field.textContent()).toContain('Yearly');
  await field.press('Enter');
  // The arrow moves the choice from "Yearly" while the list is open, and Escape closes it without
  // taking that back. One report comes from the finger and one from the keys.
  for (const key of ['ArrowUp', 'Escape']) await keyboard.press(key);
  await expect.poll(() => field.textContent()).toContain('Every three months');
  expect(await field.getAttribute('aria-expanded')).toBe('false');
  expect(await reportsOf(sample)).toHaveLength(2);
});
