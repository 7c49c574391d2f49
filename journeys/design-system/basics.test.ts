/*
 * Tries the small behaviours that components share, such as taps, gestures, fitted text and
 * loading by pages, and then a switch and a group of buttons. A test opens one sample by its
 * component and caption, acts on it, and compares what is shown or what the sample has reported.
 * Reports may arrive a moment after the act, so they are polled.
 */
import { expect, it } from 'vitest';
import { openSample, reportsOf } from '../support/samples';

it('lets the keyboard tap a plain element, and a tap elsewhere put away what that opened', async () => {
  const sample = await openSample('directives', 'Taps');
  await sample.getByRole('button', { name: 'Add a note' }).press('Space');
  // The new note has the focus, and a tap inside it must not put it away.
  await sample.locator('input:focus').tap();
  expect(await sample.getByRole('textbox').count()).toBe(1);
  await sample.getByRole('heading').tap();
  await sample.getByRole('textbox').waitFor({ state: 'detached' });
});

it('does not take a finger for a mouse as well', async () => {
  const sample = await openSample('directives', 'Gestures');
  await sample.getByText('Press here').tap();
  // Browsers can follow a touch with mouse events. Exactly two reports show that these are not
  // counted.
  await expect.poll(() => reportsOf(sample)).toEqual(['step "start TOUCH"', 'step "end TOUCH"']);
});

it('keeps a large amount on one line', async () => {
  const amount = (await openSample('directives', 'Fitted text')).locator('.lvq-attr-lbl');
  // Text that wraps has boxes at several heights, so a single top means a single line.
  expect(
    await amount.evaluate((text) => new Set([...text.getClientRects()].map(({ top }) => top)).size),
  ).toBe(1);
});

it('loads pages until the list is full, and more as it is scrolled', async () => {
  const sample = await openSample('directives', 'Page by page');
  await sample.scrollIntoViewIfNeeded();
  await sample.getByText('Payment 6').waitFor();
  expect(await sample.getByText('Payment 10').count()).toBe(0);
  await sample.locator('[tabindex]').evaluate((list) => list.scrollTo(0, list.scrollHeight));
  await sample.getByText('Payment 8').waitFor();
});

it('moves a switch that only asks no sooner than its host says', async () => {
  const sample = await openSample('toggle', 'Only asks');
  await sample.getByRole('switch').tap();
  await expect.poll(() => reportsOf(sample)).toEqual(['toggleValue false']);
  expect(await sample.getByRole('switch').isChecked()).toBe(true);
});

it('lets no more be chosen than a group allows', async () => {
  const sample = await openSample('button-group', 'Two at most');
  // "Salary" is chosen from the start, so "Savings" makes two and "Inheritance" is refused without
  // a report. The last tap takes "Salary" away again. The taps are forced, as Playwright would
  // otherwise wait for a disabled button.
  for (const name of ['Savings', 'Inheritance', 'Salary'])
    await sample.getByRole('button', { name }).tap({ force: true });
  await expect
    .poll(() => reportsOf(sample))
    .toEqual([
      'selectionUpdated {"clickedItems":["salary","savings"],"selected":true,"defaultSelected":false}',
      'selectionUpdated {"clickedItems":["savings"],"selected":false,"defaultSelected":false}',
    ]);
});
