/*
 * Opens single samples by group and name, works their buttons, and measures boxes in the page.
 * What is cut off or enlarged shows in scroll sizes, which no text on the page would reveal.
 */
import { expect, it } from 'vitest';
import { openSample } from '../support/samples';

it('folds a description only where that hides something', async () => {
  const long = await openSample('label-icon-group-001-v2', 'Folding');
  // Both heights are rounded to whole pixels, so a difference of one does not count as hidden
  // text.
  const isCut = () => long.locator('.long').evaluate((text) => text.scrollHeight > text.clientHeight + 1);
  expect(await isCut()).toBe(true);
  await long.getByRole('button', { name: 'See more' }).press('Enter');
  await long.getByRole('button', { name: 'See less', expanded: true }).waitFor();
  expect(await isCut()).toBe(false);

  const short = await openSample('label-icon-group-001-v2', 'Too short to fold');
  await short.getByText('Pays out').waitFor();
  await short.getByText('See more').waitFor({ state: 'detached' });
});

it('enlarges a picture around its middle, with all of it in reach', async () => {
  const sample = await openSample('image-label-group-v2', 'Zoom');
  await sample.getByRole('button', { name: 'Zoom in' }).tap();
  const shares = await sample
    .locator('.wrapper')
    .evaluate((box) => [
      box.scrollWidth / box.clientWidth,
      box.scrollHeight / box.clientHeight,
      box.scrollLeft / box.clientWidth,
    ]);
  // At twice the size, one box width remains to scroll, and the middle lies at half of it: 0.5. An
  // enlargement from the left edge would give 0.0.
  expect(shares.map((share) => share.toFixed(1))).toEqual(['2.0', '2.0', '0.5']);
});
