/** The statements of credit cards as design-system pages. */
import { expect, it } from 'vitest';
import { onPaper } from '#stand-ins/bank/books/paper';
import {
  answer,
  bank,
  complaints,
  dialog,
  lastRow,
  look,
  lookAtBothSizes,
  open,
  openScreen,
  page,
  press,
  read,
  row,
  start,
  takeWay,
  tap,
  title,
  unexpected,
} from '../support/journey';

/**
 * Finds the first button with an amount in roubles, so it works only while the page shows that
 * currency. The test goes back to RUB before using it.
 */
const latest = () => page.getByRole('button', { name: /RUB/ }).first();

it('leads from a card to what was owed for each month, and on to pay it', async () => {
  await start({ signedOn: true });
  await openScreen('postlogin/dashboard/dashboard_101');
  // The currency chosen here has to hold on the pages that follow: the list of statements and the
  // transactions both show USD.
  await press('Show in USD');
  await tap(lastRow('All statements'));
  await title('Statements').waitFor();
  await tap(row(/USD/));
  await tap(lastRow('Transactions of this statement'));
  await read(/^USD/);
  await press('Back');
  await title('Statements').waitFor();
  await press('Back');
  await press('Show in RUB');

  // The fault hits the first request for the dates, and Try again gets them. It leaves an error
  // with 500 in the browser, which the last line of the test lets pass.
  bank.trouble('eStatements/dates', 'fault');
  await tap(lastRow('All statements'));
  await press('Try again');
  await title('Statements').waitFor();
  await lookAtBothSizes('one year');

  await tap(latest());
  await read('Minimum payment');
  await lookAtBothSizes('one statement');
  await tap(lastRow('Open the statement'));
  await dialog().getByRole('link').waitFor();
  // The document lies over the statement it was opened from, so the last dialog is the one to
  // close. The statement stays open beneath, and the next tap is made in it.
  await tap(dialog().last().getByRole('button', { name: 'Close' }));

  await tap(lastRow('Transactions of this statement'));
  await title('Transactions').waitFor();
  await press('Back');
  await title('Statements').waitFor();
  // Back leads to the list with no statement open, so the statement is tapped anew before each
  // further way out of it.
  await tap(latest());
  await tap(lastRow(/^Pay in instalments/));
  await title('Pay your statement in instalments').waitFor();
  await press('Back');
  await title('Statements').waitFor();
  await tap(latest());
  await press('Pay now');
  await title('How much do you want to pay?').waitFor();
  await look('payment');
  await press('Back');

  await tap(lastRow(/^Year/));
  await look('years');
  // Last year is worked out from the clock, so the test does not age. Even on 1 January its March
  // is nine months past, old enough for a statement without figures.
  await answer(String(new Date().getFullYear() - 1));
  await tap(lastRow(/ March/));
  await read('This statement is so old that we no longer show its figures here.');
  await look('an old one');
  expect(unexpected(/500/)).toEqual([]);
});

it('shows them without the years to whoever gets them by post, and says which has no document', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Card statements');
  await title('Card statements').waitFor();
  await lookAtBothSizes('cards');
  await tap(lastRow(/^Platinum Card/));
  await title('Statements').waitFor();
  await lookAtBothSizes('all years');
  await tap(lastRow(/No document/));
  await tap(lastRow('Open the statement'));
  await title('This document is missing').waitFor();
  await look('no document');
  await tap(dialog().last().getByRole('button', { name: 'Close' }));
  await answer('Close');

  // Taking CARDS out of the set ends delivery by post for card statements. The list that came
  // without years before now has a row for them.
  onPaper(bank.customer()).delete('CARDS');
  await takeWay('Card statements');
  await tap(lastRow(/^Cashback Card/));
  await lastRow(/^Year/).waitFor();
  // The chosen card does not survive a reload: the customer is back at the list of cards instead
  // of at an empty list of statements.
  await page.reload();
  await title('Card statements').waitFor();
  expect(complaints).toEqual([]);
});

it('leads from the settings of a card to its statements, and asks then how he likes the app', async () => {
  await start({ market: 'HK', signedOn: true });
  const { books } = bank.customer();
  // A payment of 100 is booked to the card before the app opens, so that something has been paid
  // when the test asks what is left.
  books.post({ from: 'Another bank', to: books.accounts('card')[0]!, amount: 100, description: 'Payment' });
  await open();
  await takeWay('Card settings');
  await tap(lastRow(/^Statements/));
  await title('Statements').waitFor();
  await tap(lastRow(/^\d+ December/));
  await tap(lastRow('What is left to pay'));
  await look('what is left');
  await tap(dialog().last().getByRole('button', { name: 'Close' }).last());
  // Starts to listen and is not awaited here, because the question comes only after the steps
  // below; awaiting it now would wait for ever. The promise lives in the page, so a reload before
  // it is settled would break it.
  const asked = page.evaluate(
    () =>
      new Promise<void>((done) => {
        const phone = window.nativeShell;
        // Puts itself in front of the phone's own shell and hands each call on to it, so the app
        // works as before while one action is watched for.
        window.nativeShell = {
          exec(success, failure, service, action, args) {
            if (action === 'InvokeAppRating') done();
            phone?.exec(success, failure, service, action, args);
          },
        };
      }),
  );
  await answer('Close');
  await press('Back');
  await title('Card settings').waitFor();
  // Passes once the app has asked for a rating, at any moment since the listening began. If it
  // does not ask, the test runs into its time limit.
  await asked;
  expect(complaints).toEqual([]);
});
