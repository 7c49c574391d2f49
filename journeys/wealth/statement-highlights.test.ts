/** What a customer's wealth came to at the end of a month. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  dialog,
  giveCodeByMessage,
  homeSheet,
  lastRow,
  look,
  open,
  page,
  press,
  read,
  start,
  tap,
  title,
  unexpected,
} from '../support/journey';

/**
 * The link holds the PDF itself as a data address, so nothing is fetched when it is opened. The
 * last dialog is used because the list of past statements can lie open beneath the paper.
 */
async function closePaper(): Promise<void> {
  expect(await dialog().last().getByRole('link').getAttribute('href')).toMatch(/^data:application\/pdf/);
  await tap(dialog().last().getByRole('button', { name: 'Close' }));
}

it('leads from investments to their latest statement and those before it', async () => {
  await start({ market: 'SG', customer: 'demo-wealth' });
  await open('?link=LUMORA_INVESTMENTS');
  bank.trouble('wealthStatements/highlights', 'fault');
  await tap(lastRow('Statement highlights'));
  await title("We can't show your statements right now").waitFor();
  await press('Try again');
  await read(/^On \d+\s[A-Z][a-z]+\s\d{4}$/);
  await look('highlights');
  // Two quick presses, but one code and one paper to close: the second press must not start
  // another download.
  await button('Download full PDF').dblclick();
  await giveCodeByMessage();
  await closePaper();

  await press('Past statements');
  // Worked out from today's date, so the test does not grow old with the year.
  await read(String(new Date().getFullYear() - 1));
  await page.setViewportSize({ width: 320, height: 700 });
  await look('past statements');
  await answer('June');
  await giveCodeByMessage();
  await closePaper();
  // Closing the paper leads back to the list of months, which is still open and has to be closed
  // by itself.
  await tap(dialog().getByRole('button', { name: 'Close' }).first());
  await look('highlights, small');
  await press('Back');
  await title('Your investments').waitFor();
  await tap(lastRow('Statements'));
  await read('Which month do you want to see?');

  // None of his: he finds all that he has, and not another one in its place.
  await page.evaluate(() => window.openDeeplink?.('LUMORA_INVESTMENTS', { accountId: 'closed' }));
  await read('Total investments', homeSheet());
  // Lets through the failure set up at the start, when the highlights could not be loaded.
  expect(unexpected(/500/)).toEqual([]);
});
