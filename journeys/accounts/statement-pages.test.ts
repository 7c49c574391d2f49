/** The statements of accounts as design-system pages: from an account, and for all that the customer has. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  complaints,
  dialog,
  giveCodeByMessage,
  heading,
  lastRow,
  look,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  sent,
  start,
  takeWay,
  tap,
  title,
  unexpected,
} from '../support/journey';

/**
 * Names the call for a single document, both to refuse it and to count how often it was sent.
 */
const paper = 'eStatements/statement';
/**
 * Hides the browser's global of the same name within these tests. It is a function, so each call
 * looks in the dialog that is open then.
 */
const document = () => dialog().getByRole('link');

it('leads from an account to its latest statement and those before it', async () => {
  await start({ signedOn: true });
  await open('?link=LUMORA_DEPOSIT');
  await tap(lastRow('Statements'));
  await read('Your latest statement');
  await lookAtBothSizes('latest');

  bank.trouble(paper, 'refusal');
  await press('Open the statement');
  await title("We can't open this document").waitFor();
  await look('refused');
  await press('Close');
  await button('Open the statement').dblclick();
  // The link holds the document itself as data, so it needs no further request.
  expect(await document().getAttribute('href')).toMatch(/^data:application\/pdf;base64,JVBERi/);
  await answer('Close');

  await tap(lastRow('Earlier statements'));
  await read('Which month do you want to see?');
  // No month is chosen yet, so there is nothing to open.
  await expect.poll(() => button('Open the statement').isDisabled()).toBe(true);
  await lookAtBothSizes('all');
  // Last year's March is over whatever the day of the test, while this year's may still lie ahead.
  await press(String(new Date().getFullYear() - 1));
  await tap(lastRow(/^March/));
  await tap(page.getByRole('checkbox'));
  await look('another year');
  await press('Open the statement');
  await heading('Enter your one-time code').waitFor();
  await answer(/^Close/);
  // One refused and one opened by the double click. The older statement was asked for too, but
  // without the code its request has not been sent.
  expect(sent(paper)).toBe(2);
  await press('Open the statement');
  await giveCodeByMessage();
  await document().waitFor();
  await answer('Close');
  await press('Back');
  await read('Your latest statement');
  await press('Back');
  await read('Latest transactions');
  expect(unexpected()).toEqual([]);
});

it('lists whatever the customer gets statements of, and tries again', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Profile and settings');
  await tap(lastRow('Profile and accounts'));
  bank.trouble('eStatements/relationships', 'bare');
  await tap(lastRow('Account statements'));
  await title("We can't show your statements right now").waitFor();
  await press('Try again');
  await title('E-statements').waitFor();
  await lookAtBothSizes('accounts');
  // The list of accounts works again by now; this time it is the months that fail, one step
  // further in.
  bank.trouble('eStatements/dates', 'fault');
  await tap(lastRow(/^Your accounts/));
  await title("We can't show your statements right now").waitFor();
  await look('no answer');
  await press('Try again');
  await read('Which month do you want to see?');
  await read(/^Your accounts/);
  await press('Back');
  await title('E-statements').waitFor();
  await press('Back');
  await title('Profile and accounts').waitFor();
  await tap(lastRow('Account statements'));
  await tap(lastRow(/^Cashback Card/));
  await read('Which month do you want to see?');
  await page.reload();
  // A reload leads back to the list and not to the months of the card that was open.
  await title('E-statements').waitFor();

  bank.trouble('eStatements/dates', 'fault');
  const savings = bank.customer().books.accounts('savings')[0]?.id;
  // The function runs in the browser and can't see the test's variables, so the id is handed over.
  // With void its result is dropped, so the test doesn't wait for the link to finish.
  await page.evaluate((accountId) => {
    void window.openDeeplink?.('LUMORA_ESTATEMENT', { accountId, childFullName: 'Kit Sample' });
  }, savings);
  await press('Try again');
  // Trying again keeps what the link brought: both the name in the title and the savings account.
  await title('Kit Sample · Statements').waitFor();
  await read(/^Savings Account/);

  // Opened a moment ago, so no statement can exist for it.
  const unused = bank.customer().books.openAccount({ kind: 'savings', name: 'Rainy Day', currency: 'RUB' });
  await page.evaluate((accountId) => {
    void window.openDeeplink?.('LUMORA_ESTATEMENT', { accountId });
  }, unused.id);
  await read('There is no statement for this account yet.');
  expect(unexpected(/500/)).toEqual([]);
});

it('asks before it downloads, where phones keep what they show', async () => {
  await start({ market: 'TW', signedOn: true, phone: { userAgent: 'Chrome/120 (Linux; Android 14)' } });
  await open('?link=LUMORA_CARDSTATEMENTS');
  await tap(lastRow(/^Platinum Card/));
  // Any row with a digit, a space and a word, since the dates depend on the day of the test.
  await tap(lastRow(/\d \w+/));
  // The phone fills in the code.
  await tap(lastRow('Open the statement'));
  await title('Download the document?').waitFor();
  await look('download');
  await press('Download');
  await document().waitFor();

  await open('?link=LUMORA_DEPOSIT');
  await tap(lastRow('Statements'));
  // The months come at once here, without the page on the latest statement that the first test
  // passes through.
  await read('Which month do you want to see?');
  await press('Back');
  await read('Latest transactions');
  expect(complaints).toEqual([]);
});
