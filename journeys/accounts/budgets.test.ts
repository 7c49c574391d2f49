/** What a customer wants to spend in a month, and on what. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  dialog,
  field,
  fill,
  look,
  open,
  option,
  page,
  press,
  read,
  row,
  sent,
  start,
  takeWay,
  tap,
  title,
  unexpected,
} from '../support/journey';

const save = 'budgets/save';

it('plans a month, and finds the plan again', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  await takeWay('Profile and settings');
  await tap(row('Profile and accounts'));
  await tap(row('Budgets'));
  await title('Monthly budget').waitFor();
  await look('nothing planned');
  // Without a sum for the month there is nothing to divide, so no category can be added yet.
  expect(await button('Add category').isDisabled()).toBe(true);
  await fill({ 'Budget for the month': '1,234.50' });
  await press('Add category');
  await title('Select your budget Category').waitFor();
  await look('categories');
  await answer('Groceries');
  await title('Groceries').waitFor();
  // 1300 is more than the 1,234.50 of the month, so the alert names what is left to divide.
  await fill({ 'Amount for the month': '1300' });
  await page.getByRole('alert').getByText('You have SGD 1,234.50 left to divide').waitFor();
  await look('too much');
  await fill({ 'Amount for the month': '600.25' });
  await press('Continue');
  // What is left after the groceries: 1,234.50 - 600.25 = 634.25.
  await read('SGD 634.25');
  await press('Add category');
  // A category can be planned once, so the one in use is still listed but can't be chosen.
  expect(await option(/^Groceries/).isDisabled()).toBe(true);
  await answer('Home');
  await fill({ 'Amount for the month': '634.25' });
  await press('Continue');
  // 600.25 + 634.25 = 1,234.50 uses up the month, and nothing is left for another category.
  expect(await button('Add category').isDisabled()).toBe(true);
  await page.setViewportSize({ width: 320, height: 700 });
  await look('all divided');

  // Lowering the month below the 1,234.50 of its categories blocks saving until one of them goes;
  // without Home, 1,000 - 600.25 = 399.75 is left.
  await fill({ 'Budget for the month': '1000' });
  await page.getByRole('alert').getByText('Your categories come to SGD 1,234.50').waitFor();
  expect(await button('Save').isDisabled()).toBe(true);
  await tap(row(/^Home/));
  await press('Remove category');
  await title('Remove this category?').waitFor();
  await look('remove');
  await answer('Remove');
  await title('Monthly budget').waitFor();
  await read('SGD 399.75');
  await page.setViewportSize({ width: 390, height: 844 });

  bank.trouble(save, 'refusal');
  await press('Save');
  await title('Your budget is not saved').waitFor();
  await look('refused');
  await answer('Close');
  // Keys still reach the field while the bank saves.
  await page.route('**/budgets/save*', async (route) => {
    // The typed 7 must not show in the result, which still reads SGD 1,000.00.
    await field('Budget for the month').fill('7');
    await route.continue();
  });
  await button('Save').dblclick();
  await title('Your budget is saved').waitFor();
  await read('SGD 1,000.00');
  await page.unroute('**/budgets/save*');
  await look('saved');
  // One request was refused and one saved, so the double click has added none.
  expect(sent(save)).toBe(2);
  await press('Done');
  await title('Profile and accounts').waitFor();

  await takeWay('Monthly budget');
  await row(/^Groceries/).waitFor();
  await look('found again');
  await fill({ 'Budget for the month': '900' });
  bank.trouble(save, 'lost');
  await press('Save');
  // The message may lie over another dialog, so the last one is taken. Reading 900 - 600.25 =
  // 299.75 afterwards shows that the bank had saved before its reply was lost.
  await read(/We don't know whether/, dialog().last());
  await tap(dialog().last().getByRole('button').last());
  await read('SGD 299.75');
  expect(unexpected(/REFUSED|ERR_|failed/)).toEqual([]);
});
