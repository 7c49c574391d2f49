/*
 * Talks through a step wizard as a customer would and checks the answers it submits. Questions are
 * answered by buttons or in text boxes, and tapping an earlier answer opens its question again.
 * The submitted answers come back as one report, so a correction shows there in place of what it
 * replaced. A second test measures the layout of the choices.
 */
import { expect, it } from 'vitest';
import { openSample, reportsOf } from '../support/samples';

it('runs a conversation of five questions, answered, corrected and submitted', async () => {
  const chat = await openSample('step-wizard', 'Conversation');
  const button = (name: string) => chat.getByRole('button', { name });
  const box = (name: string) => chat.getByRole('textbox', { name });
  const asked = chat.locator('[aria-current]');

  await button('Self-employed').tap();
  // The next question must carry the mark of the current one and the focus on the same element.
  await asked.and(chat.locator(':focus')).getByText('Where do you work?').waitFor();

  await box('Employer').fill('Te');
  await box('Employer').press('Enter');
  await chat.getByText('Please give the full name.').waitFor();
  await box('Employer').fill('Tern Harbour Freight');
  await box('Employer').press('Enter');

  await box('Monthly income').pressSequentially('6400.5');
  await button('Send').tap();
  await box('First day').pressSequentially('01032021');
  // The next question may still be coming into view, and a button moves with it.
  await box('First day').press('Enter');

  await button('Saving').tap();
  await button('Travel').tap();
  await button('That is all').tap();

  await button('PLN 6 400,50').tap();
  await asked.getByText('What do you earn in a month?').waitFor();
  // The thousands are parted by a no-break space, which an ordinary space in the expected text
  // would not equal.
  expect(await box('Monthly income').inputValue()).toBe('6\u00a0400,50');
  await box('Monthly income').fill('7100');
  await button('Send').tap();
  await button('Self-employed').tap();
  // Names match by part and regardless of case, so without exact this would find "Self-employed"
  // as well.
  await chat.getByRole('button', { name: 'Employed', exact: true }).tap();

  // The way back down is the wizard's, not the customer's.
  const submit = button('Open my account');
  // Polled before the tap, because tap scrolls its target into view and would hide that the wizard
  // had not done so.
  await expect
    .poll(() => submit.evaluate((element) => element.getBoundingClientRect().bottom <= innerHeight))
    .toBe(true);
  await submit.tap();
  await expect
    .poll(() => reportsOf(chat))
    .toEqual(['submitted ["Employed","Tern Harbour Freight","7\u00a0100,00","01/03/2021","Saving, Travel"]']);
});

it('ends a bubble where its widest line of choices does', async () => {
  const chat = await openSample('step-wizard', 'Conversation');
  const spare = await chat.locator('lumora-uiux-v2-chips').evaluate((chips) => {
    const right = (element: Element) => element.getBoundingClientRect().right;
    // The gap between the right edge of the list and that of the choice reaching furthest right.
    return right(chips) - Math.max(...[...chips.children].map(right));
  });
  expect(spare).toBeLessThan(3);
});
