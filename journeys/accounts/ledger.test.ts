/** The details of an account: its transactions, one of them, what is to come, and the search for others. */
import { expect, it } from 'vitest';
import {
  bank,
  button,
  complaints,
  field,
  fill,
  look,
  openLedger,
  openLegacyHome,
  page,
  passStepUp,
  press,
  read,
  settle,
  start,
  takeWay,
  tap,
  title,
  turnTo,
} from '../support/journey';

/**
 * Walks through the page of an account or a card: its list of transactions, a single one, the
 * scheduled ones, and the search. `account` finds an account in the bank's books by name, or gives
 * undefined, and the first test measures the page against those books; `row` finds a transaction
 * on the screen. Both tests start signed on at the legacy home page, open the details from there,
 * and end by checking that nothing was complained of.
 */
const account = (name: string) =>
  bank
    .customer()
    .books.accounts()
    .find((one) => one.name === name);

/**
 * Counts only visible rows, as pages underneath may hold the same text, and takes the first when a
 * description occurs more than once.
 */
const row = (text: string) =>
  page.locator('.transaction-row').filter({ hasText: text, visible: true }).first();

it('shows an account with its transactions', async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  bank.trouble('accountDetails', 'refusal');
  await openLedger('Everyday Account');
  await read('We cannot do this for you at present.');
  await press('Try again');
  await press('I see');
  await look('account');

  // The next ones come as he nears the end, each once.
  const { books } = bank.customer();
  const everyday = account('Everyday Account');
  const all = everyday ? books.postings(everyday).length : 0;
  const rows = page.locator('#transListInnerConatiner li');
  await expect
    .poll(async () => {
      // Each round scrolls on and counts again until the rows equal the postings in the books. A
      // row loaded twice would push the count past that number, and the test would fail.
      await page.mouse.wheel(0, 5000);
      return rows.count();
    })
    .toBe(all);

  await tap(row('Cheque 001184'));
  await look('transaction');
  await press('See the cheque');
  // The cheque needs a further proof of identity; the Enlarge button is the sign that it is on the
  // screen.
  await passStepUp(button('Enlarge'));
  await look('cheque');
  await press('Enlarge');
  await look('cheque enlarged');
  await press('Close');
  await press('Next');
  await title('Monthly saving').waitFor();
  // Next has moved from the cheque to the saving, but Back leads to the list and not to the
  // cheque. The list must still have all the rows loaded before.
  await press('Back');
  await row('Cheque 001184').waitFor();
  await look('back in the list');
  expect(await rows.count()).toBe(all);

  // The list and the Scheduled tab both use accountDetails, so the page has to come to rest before
  // trouble is set for the tab.
  await settle();
  bank.trouble('accountDetails', 'refusal');
  await turnTo('Scheduled');
  await read('We cannot do this for you at present.');
  await look('scheduled refused');
  await turnTo('Scheduled');
  await tap(row('Monthly saving'));
  await look('scheduled');

  // What moves elsewhere shows at once.
  if (everyday) books.post({ from: everyday, to: 'Kim Harper', amount: 250.75, description: 'Tickets' });
  await turnTo('Transactions');
  await page.evaluate('KT.util.asAdaCommonRefreshCall()');
  await read('Tickets');
  await read('84 000,00');
  await press('Back');
  await read('Hello, ');
  // Back must take the details out of the document, not merely hide them.
  expect(await page.locator('#kettro-accountDetails').count()).toBe(0);

  // In the container he may close the account: no other page leads back to it.
  await openLedger('Savings Account');
  await title('Savings Account').waitFor();
  await takeWay('Close an account');
  await takeWay('Planned payments');
  await press('Back');
  await read('Hello, ');
  expect(complaints).toEqual([]);
});

it('finds transactions of a card', async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  await openLedger('Platinum Card');
  await title('Platinum Card').waitFor();
  await look('card');
  await press('What if I pay only that?');
  await look('minimum');
  await press('Close');
  await press('Show: All cards');
  await press('•••• 7302 Kim Harper');
  await read('Show: •••• 7302 Kim Harper');
  await look('one card');

  await press('Search transactions');
  await title('Search transactions').waitFor();
  await look('search');
  // 1000,50 is above 500, so the search is refused. Raising only the highest amount to 2500 is
  // enough, since the lowest stays as typed. GROCER also has to find "Corner Grocer", so capitals
  // don't matter.
  await fill({ 'Lowest amount': '1000,50', 'Highest amount': '500' });
  await press('Search');
  await read('The lowest amount must be below the highest.');
  await fill({ 'Highest amount': '2500', Words: 'GROCER' });
  await look('search refused');
  await press('Search');
  await title('Results').waitFor();
  await tap(row('Corner Grocer'));
  await read('Pay in instalments');
  // One matching row proves little: no row without the words may be among the results either.
  const others = page.locator('#searchResults li').filter({ hasNotText: 'Corner Grocer' });
  expect(await others.count()).toBe(0);
  await look('results');

  // A statement takes the place of the days.
  await press('Back');
  await press('Clear the search');
  await press('Yes');
  await tap(field('Statement'));
  await tap(page.getByRole('button', { name: /^Statement of/ }).first());
  expect(await field('From').inputValue()).toBe('');
  // Zero is a limit like any other and must not stop the search, which still finds transactions.
  await fill({ 'Lowest amount': '0' });
  await press('Search');
  await title('Results').waitFor();
  await page.locator('#searchResults li').first().waitFor();
  await press('Back');
  await press('Back');
  await title('Platinum Card').waitFor();

  // The alerts lead on to all that he has.
  await press('Quick tasks');
  await press('Choose alerts');
  await title('Name this phone').waitFor();
  await press('Back');
  await title('Your accounts').waitFor();
  expect(complaints).toEqual([]);
});
