/** What the customer has applied for: waiting for him, looked at, done and declined. */
import { expect, it } from 'vitest';
import { accountProducts } from '#stand-ins/bank/books/account-products';
import { beginApplication } from '#stand-ins/bank/books/applications';
import { apply as applyForLimit, openApplication } from '#stand-ins/bank/books/limit-applications';
import {
  answer,
  bank,
  dialog,
  fill,
  giveCodeByMessage,
  lookAtBothSizes,
  open,
  page,
  pick,
  press,
  pressPhoneBack,
  read,
  row,
  sent,
  signOn,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * Needs a customer who is signed on, and can start from any page that offers the way. It ends once
 * the application is sent, and leaves the decision to the bank.
 */
async function apply(card: string): Promise<void> {
  await takeWay('Apply for a credit card');
  await title('Choose a credit card').waitFor();
  await tap(row(new RegExp(`^${card}`)));
  await press('Apply now');
  await tap(page.getByRole('checkbox'));
  await press('Send application');
  await press('Done');
}

/** Up to the documents, which he has not at hand. */
async function beginCreditLine(): Promise<void> {
  await takeWay('Apply for a credit line');
  await press('Apply now');
  await pick(/^What do you do/, /^Employed/);
  // The list of choices has to be gone before the fields behind it are filled.
  await dialog().waitFor({ state: 'hidden' });
  await fill({
    'Employer or business': 'Northwind Energy',
    'Monthly income': '50000',
    'The limit that you would like': '10000',
  });
  await press('Next');
  // Stops here on purpose: an application left at this point is what later stands under "Waiting
  // for you".
  await title('Your documents').waitFor();
}

// The three applications end up differently: the credit line waits for the customer, the Voyager
// Card is granted, and the Travel Card is still being looked at and is declined later. The order
// in which they are made matters for that.
it('shows what becomes of each application, and leads on to where it is', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Your applications');
  await read('No applications yet.');
  await lookAtBothSizes('none');

  await beginCreditLine();
  await apply('Voyager Card');
  // His limits are many by now.
  await apply('Travel Card');

  // Set only now, after the first visit has shown the empty list, so that this visit fails and the
  // retry succeeds.
  bank.trouble('myApplications/getApplications', 'fault');
  await takeWay('Your applications');
  await lookAtBothSizes('failed');
  await press('Try again');
  await read('Waiting for you');
  await lookAtBothSizes('three of them');
  await tapRow(/^Travel Card/);
  await read('There is nothing for you to do.');
  await lookAtBothSizes('looked at');
  await answer('Close');
  // An unfinished application leads back into its own form, whereas the one being looked at only
  // opened a note.
  await tapRow(/^Credit Line/);
  await title('A credit line').waitFor();
  await press('Back');
  // A granted card leads to the new account itself, which is empty so far.
  await tapRow(/^Voyager Card/);
  await read('There are no transactions yet.');
  await lookAtBothSizes('the card that has come of it');

  // Signing on again brings the decision: the same Travel Card that had nothing to do before is
  // now declined.
  await takeWay('Sign off');
  await press('Sign on');
  await signOn();
  await read('Welcome back,');
  await takeWay('Your applications');
  await read('Declined');
  await tapRow(/^Travel Card/);
  await read('We could not say yes to this.');
  await lookAtBothSizes('declined');
  expect(unexpected(/500|getApplications/)).toEqual([]);
});

it('leads to the very account or card that he has begun with, and to none that is closed', async () => {
  await start({ signedOn: true });
  const customer = bank.customer();
  // Puts an application straight into the bank's books, without the forms. It returns the record,
  // so that the caller can change it further.
  const begin = (productName: string, productCode: string) =>
    beginApplication(customer, { kind: 'deposit', productName, productCode });
  const account = customer.books.openAccount({ kind: 'savings', name: 'Old Savings', currency: 'RUB' });
  // Marks the application as done and ties it to the account, which is closed right after. The row
  // must then say that it is done, and not lead to an account that is no longer open.
  Object.assign(begin('Old Savings', 'OLD'), { status: 'BOOKED', account });
  account.status = 'closed';
  // Two products and a card, because with a single one a row that always led to the same page
  // would go unnoticed.
  for (const { name, code } of accountProducts.slice(0, 2)) begin(name, code);
  beginApplication(customer, { kind: 'card', productName: 'Travel Card', productCode: 'TRAVEL' });

  await open();
  await takeWay('Your applications');
  for (const name of [...accountProducts.slice(0, 2).map((one) => one.name), 'Travel Card']) {
    await tapRow(new RegExp(`^${name}`));
    await title(name).waitFor();
    await press('Back');
  }
  await tapRow(/^Old Savings/);
  await read('This application is done.');
  await answer('Close');

  // Neither the first tap nor one after the way back begins another one.
  await tapRow(new RegExp(`^${accountProducts[0]!.name}`));
  for (const resumed of [1, 2]) {
    await press('Open this account');
    await giveCodeByMessage();
    await title('Source of wealth').waitFor();
    // Nothing may be begun anew, as the application already exists: the counts are 0 and 1 after
    // the first round, 0 and 2 after the second.
    expect([sent('qjvaccountopening/begin'), sent('qjvaccountopening/resume')]).toEqual([0, resumed]);
    await pressPhoneBack();
  }
  expect(unexpected()).toEqual([]);
});

it('leads on to the documents for a higher limit', async () => {
  await start({ signedOn: true });
  const customer = bank.customer();
  const [card] = customer.books.accounts('card');
  // Twice the present limit, so that it is higher whatever limit the card has.
  const limit = card!.limit.times(2);
  const applied = { limit, natureOfBiz: 'ENERGY', occupation: 'ENGINEER', isFromMyInfo: false };
  // Files the application directly with the bank. `needsDocuments` is what makes the page offer
  // the upload.
  applyForLimit(openApplication(customer, card!), { ...applied, needsDocuments: true }, limit);
  await open();
  await takeWay('Your applications');
  await tapRow(/^Higher limit/);
  await title('We have your application').waitFor();
  await press('Upload documents');
  await title('Show us your documents').waitFor();
  expect(unexpected()).toEqual([]);
});

it('leads on to the first account of newcomers', async () => {
  await start({ signedOn: true, market: 'PH' });
  await open();
  await takeWay('Open a savings account');
  await press('No');
  await press('Continue');
  await title('Your application').waitFor();
  // Leaves the application halfway; the row in the list must lead back to it and not to the offer
  // of the account.
  await takeWay('Your applications');
  await tapRow(/^Online Savings/);
  await title('Your application').waitFor();
  expect(unexpected()).toEqual([]);
});

it('sends whoever has begun at a branch to the people there', async () => {
  // This customer has a home loan under way from the outset, so the test begins none.
  await start({ signedOn: true, customer: 'demo-premium' });
  await open();
  await takeWay('Profile and settings');
  await tapRow(/^Profile and accounts/);
  await tapRow('Your applications');
  await tapRow(/^Home Loan/);
  await title('Get in touch').waitFor();
  await press('Back');
  await read('Waiting for you');
  expect(unexpected()).toEqual([]);
});
