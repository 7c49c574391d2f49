/** Customers open a further account, or leave it for later, and take up an offer for one. */
import { expect, it } from 'vitest';
import {
  answer,
  balance,
  bank,
  button,
  dialog,
  giveCodeByMessage,
  look,
  lookAtBothSizes,
  open,
  openScreen,
  page,
  press,
  pressPhoneBack,
  read,
  say,
  sent,
  start,
  takeWay,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * Follows customers who open a further account, from the choice of a product through the code and
 * the questions about their money to the result. `submit` names the call that opens the account;
 * tests spoil it with `bank.trouble` and count it with `sent`, while `opened` looks into the books
 * to see that an account came into being exactly once. `declareWealth` fills in the form that some
 * of the paths pass. An application left halfway stays with the bank, and several tests pick it up
 * again from its row.
 */
const submit = 'qjvaccountopening/finalAccountOpeningSubmit';
/**
 * Filters instead of finding the first one, so that a length of 1 rules out both a missing account
 * and a doubled one.
 */
const opened = (name: string) =>
  bank
    .customer()
    .books.accounts()
    .filter((account) => account.name === name);

/** The bank has heard where the money comes from not long ago, and doesn't ask again. */
async function declareWealth(): Promise<void> {
  // Needs the form to be open, which here follows the code by message. Continue is pressed once
  // without an answer, to see that the form insists on one before Submit.
  await title('Source of wealth').waitFor();
  await press('Continue');
  await read('Please answer for yourself');
  await say('Does any of your money come from a business with cannabis?', 'No');
  await press('Submit');
}

it('opens an account, once, and another one after it', async () => {
  await start({ signedOn: true });
  await open('?link=LUMORA_DASHBOARD');
  await tapRow('Open a further account');
  await read('Choose an account');
  await lookAtBothSizes('products');
  await tapRow(/High Yield Savings/);
  await read(/^By opening the account/);
  await lookAtBothSizes('product');
  await press('Open this account');
  await giveCodeByMessage();
  await title('Source of wealth').waitFor();
  // The application exists once the code is given, though the form is still empty: leaving now is
  // what makes the unfinished row appear after the reload.
  await pressPhoneBack();
  await read(/^By opening the account/);

  // Begun, and left: it waits for him.
  await page.reload();
  await read('Your application for the High Yield Savings');
  await look('left unfinished');
  await tapRow(/^Your application/);
  await giveCodeByMessage();
  // Set before the form is filled in, because Submit in `declareWealth` leads straight on to the
  // opening of the account, with no further question.
  bank.trouble(submit, 'refusal');
  await declareWealth();
  await title("We couldn't open your account").waitFor();
  await look('refused');
  await press('Close');
  // The declaration has reached the bank although the opening was refused. The second try
  // therefore skips the long form and asks only the one last question.
  await tapRow(/^Your application/);
  await giveCodeByMessage();
  await title('One last question').waitFor();
  // Yes has to be confirmed. Taking it back clears the choice altogether, so the button stays
  // locked until No is pressed.
  await press('Yes');
  await title('Does your money come from cannabis?').waitFor();
  await look('cannabis');
  await answer('No, change my answer');
  expect(await button('Open the account').isDisabled()).toBe(true);
  await press('No');
  await lookAtBothSizes('question');
  await button('Open the account').dblclick();
  await title('Your account is open').waitFor();
  await lookAtBothSizes('opened');
  expect(opened('High Yield Savings')).toHaveLength(1);
  expect(balance('High Yield Savings')).toBe('5000.00');
  // One call was refused and one opened the account. A third would mean that the double click got
  // through twice.
  expect(sent(submit)).toBe(2);

  await press('Open another account');
  await tapRow(/Quillon Everyday Account/);
  await press('Open this account');
  await giveCodeByMessage();
  // A confirmed Yes doesn't open the account at once: the application goes to be looked at, and
  // the page says so.
  await press('Yes');
  await answer('Yes, that is right');
  await press('Open the account');
  await title('We are looking at your application').waitFor();
  await look('looked at');

  await press('Open another account');
  await tapRow(/Wealth Builder Account/);
  await press('Open this account');
  await giveCodeByMessage();
  await press('No');
  // Checked before the next trouble is set, so that the refusal is the only complaint to allow for
  // up to here.
  expect(unexpected(/REFUSED/)).toEqual([]);
  // The connection breaks after the bank has done its work: the books hold the account, but the
  // page can't know. It sends him to his applications first, since trying again blindly could open
  // a second one.
  bank.trouble(submit, 'cut');
  await press('Open the account');
  await read('Look at “Your applications” first', dialog().last());
  await look('nobody knows');
  await answer();
  await read('Choose an account');
  expect(opened('Wealth Builder Account')).toHaveLength(1);
  await pressPhoneBack();
  await open('?link=LUMORA_DASHBOARD');
  await read('High Yield Savings');
  await look('dashboard afterwards');
});

it('asks by itself where the money comes from, in markets that want it so', async () => {
  await start({ signedOn: true, market: 'HK' });
  await open('?link=LUMORA_FURTHERACCOUNT');
  await tapRow(/High Yield Savings/);
  await press('Open this account');
  await giveCodeByMessage();
  // In this market the form comes with its own title and can be submitted as it stands. It is sent
  // once by a call of its own, and the last question still follows.
  await title('Where does your money come from?').waitFor();
  await lookAtBothSizes('wealth');
  await press('Submit');
  await title('One last question').waitFor();
  await press('No');
  await press('Open the account');
  await title('Your account is open').waitFor();
  expect(sent('sourceOfWealth/update')).toBe(1);
});

it('leads from an offer to its account, and back to what is left unfinished', async () => {
  await start({ market: 'SG', customer: 'demo-wealth' });
  await open();
  // Trouble strikes one call only, so Try again gets through without anything being reset.
  bank.trouble('offers/offerLookup', 'fault');
  await takeWay('An offer for an account');
  await press('Try again');
  await read('Brimlow pays you more');
  await lookAtBothSizes('offer');
  await press('See what you get');
  await lookAtBothSizes('benefits');
  // A reload among the benefits ends at the list of accounts, not at the offer, so the test has to
  // take the way to the offer once more.
  await page.reload();
  await read('Choose an account');
  await takeWay('An offer for an account');
  await press('See what you get');
  bank.trouble('qjvaccountopening/products', 'fault');
  await press('Open the account');
  await press('Try again');
  await read(/^By opening the account/);
  // In this market a declaration has to be ticked before the account can be opened. The tick isn't
  // kept with the application, so it is set again below when he comes back.
  expect(await button('Open this account').isDisabled()).toBe(true);
  await page.getByRole('checkbox').check();
  await look('declaration');
  await press('Open this account');
  await giveCodeByMessage();
  await title('Source of wealth').waitFor();
  await pressPhoneBack();
  await takeWay('An offer for an account');
  // With an application under way, the same entry shows that application in place of the offer.
  // Once the account is open, it says that the offer is over.
  await read('Your application for the High Yield Savings');
  await look('taken up');
  await tapRow(/^Your application/);
  await page.getByRole('checkbox').check();
  await press('Open this account');
  await giveCodeByMessage();
  await declareWealth();
  await title('Your account is open').waitFor();
  await press('Done');
  await takeWay('An offer for an account');
  await title('This offer is over').waitFor();
  await look('over');
});

it('goes on with an account that nobody can name any more', async () => {
  await start({ market: 'SG', customer: 'demo-wealth' });
  await open();
  await takeWay('Open a further account');
  await tapRow(/High Yield Savings/);
  await page.getByRole('checkbox').check();
  await press('Open this account');
  await giveCodeByMessage();
  await title('Source of wealth').waitFor();
  await pressPhoneBack();
  // Changes the first HYSAC that stands somewhere after "pendingApplication" on the same line, and
  // nothing before it. The application then names a product that isn't known, so its row reads
  // only "Your application for an account", yet it must go through to the end.
  await page.route('**/qjvaccountopening/products*', async (route) => {
    const response = await route.fetch();
    const body = (await response.text()).replace(/(?<="pendingApplication":.*)HYSAC/, 'GONE');
    await route.fulfill({ response, body });
  });
  await takeWay('Open a further account');
  await tapRow('Your application for an account');
  await page.getByRole('checkbox').check();
  await lookAtBothSizes('an account without a name');
  await press('Open this account');
  await giveCodeByMessage();
  await declareWealth();
  await title('Your account is open').waitFor();
});

it('is at hand below the accounts', async () => {
  await start({ customer: 'demo-accounts' });
  await openScreen('postlogin/dashboard/accounts');
  await read('Open a further account');
  await look('accounts');
  await press('Open a further account');
  await read('Choose an account');
  // Back has to return to the accounts he came from, not to the dashboard.
  await press('Back');
  await read('Everyday Account');
});

it('shows the offer on the dashboard of those for whom it is', async () => {
  await start({ customer: 'demo-premium' });
  await open('?link=LUMORA_DASHBOARD');
  await tapRow('A savings account that pays you more');
  await read('A better rate, for Velgrave customers');
  await press('Back');
  await read('Welcome back,');
});

it('says who can open no account, and tries again where the bank is silent', async () => {
  await start({ customer: 'demo-cards' });
  await open('?link=LUMORA_FURTHERACCOUNT');
  await read(/^Your first account has to be opened at a branch/);
  await look('nothing to open');
  // Having nothing to open and getting no answer are different things: the first sends him to a
  // branch, while the second must not claim that and says only that the accounts can't be shown
  // right now.
  bank.trouble('qjvaccountopening/products', 'fault');
  await open('?link=LUMORA_FURTHERACCOUNT');
  await title("We can't show you our accounts right now").waitFor();
});
