/** A customer of the legacy pages puts money into time deposits, and takes it out again. */
import { beforeEach, expect, it } from 'vitest';
import { customer } from '#stand-ins/bank/customer';
import {
  answer,
  bank,
  button,
  choose,
  chooseInLegacyMenu,
  complaints,
  field,
  fill,
  giveCodeInLegacyPage,
  look,
  openLedger,
  openLegacyHome,
  page,
  press,
  read,
  start,
  tapRow,
  title,
  type,
  unexpected,
} from '../support/journey';

// Every test begins on the list of time deposits. Waiting for the title keeps a test's first step
// from landing on the page before.
beforeEach(async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  await chooseInLegacyMenu('Time deposits');
  await title('Time deposits').waitFor();
});

/** Those that are open, by the beginning of their names. */
function balances(...names: string[]): string[] {
  // The result follows the order of the names, and under each name the order of the books. A name
  // that matches no account adds nothing, so a closed deposit shows as a shorter list.
  const { books } = bank.customer();
  const found = names.flatMap((name) => books.accounts().filter((account) => account.name.startsWith(name)));
  return found.map((account) => books.balance(account).toFixed(2));
}

const acceptTerms = () => page.getByLabel('I accept the terms and conditions').check();

async function confirm(): Promise<void> {
  await fill({ 'Your password, to confirm': customer.password });
  await press('Confirm');
}

/**
 * Stops after Continue, so the caller can expect either a refusal or the review. The amount is
 * typed as it is given, which lets the tests try different ways of writing it.
 */
async function openDeposit(amount: string): Promise<void> {
  await press('Open a time deposit');
  await fill({ Amount: amount });
  await choose('For how long', /^6 months/);
  await choose('Interest is paid', 'Every month');
  await choose('When it matures', /pay the interest into Savings/);
  await acceptTerms();
  await press('Continue');
}

it('opens a time deposit, and changes what happens when it matures', async () => {
  await look('dashboard');
  // Everyday Account holds 84 250,75 at the start, so 90 000 is too much.
  await openDeposit('90 000');
  await read('There is not enough money in this account.');
  await look('refused');
  // The rest of the form has survived the refusal, so the amount alone is entered again. The dot
  // groups thousands and the comma begins the decimals: this is 20000.50.
  await fill({ Amount: '20.000,50' });
  // After a lost answer the flow begins anew, and he goes on with what he has entered.
  bank.trouble('otd', 'lost');
  await press('Continue');
  await read('We got no answer.');
  await answer('OK');
  await press('Continue');
  await read(/^RUB\s20\s000,50/);
  await fill({ 'Your password, to confirm': 'Harbour2026' });
  await press('Confirm');
  await read('This is not your password. Please try again.');
  // A refused password has to be gone from the field. The next fill would replace it anyway and
  // hide that it had stayed.
  expect(await field('Your password, to confirm').inputValue()).toBe('');
  await look('review');
  await fill({ 'Your password, to confirm': customer.password });
  // Two quick taps may open one deposit only. A second one would take another 20 000,50 and show
  // among the balances below.
  await button('Confirm').dblclick();
  await read('Your time deposit is open.');
  await look('opened');
  // 84250.75 less 20000.50 leaves 64250.25. The deposit of 150000.00 was there before.
  expect(balances('Everyday', 'Time')).toEqual(['64250.25', '150000.00', '20000.50']);

  await press('Done');
  await tapRow(/RUB\s20\s000,50/);
  await read('Can be closed without a loss until');
  await read('Its interest goes into');
  await look('details');
  await press('Change what happens at maturity');
  await choose('When it matures', /^Pay into Savings Account/);
  // He sees what he confirms, also where the bank doesn't repeat it.
  bank.trouble('otd', 'bare');
  await press('Continue');
  await read('Check and confirm');
  await read(/^Pay into Savings Account/);
  await confirm();
  await press('Done');
  // Opening the deposit again shows that the change was kept, and not merely repeated by the page
  // that confirmed it.
  await tapRow(/RUB\s20\s000,50/);
  await read(/^Pay into Savings Account/);
  await chooseInLegacyMenu('Your accounts');
  await read(/64\s250,25/);
  expect(unexpected(/ERR_INVALID_HTTP_RESPONSE/)).toEqual([]);
});

it('opens one for as long as the customer says where the bank lists neither deposits nor lengths', async () => {
  bank.trouble('otd', 'bare');
  // The list is already on the screen from the preparation. Choosing it again makes the app ask
  // once more, now with the trouble in place.
  await chooseInLegacyMenu('Time deposits');
  await read(/^RUB\s150\s000,00/);
  await look('as the accounts have them');
  bank.trouble('otd', 'bare');
  await press('Open a time deposit');
  // The length is a field to type in here, not a list to choose from, which is why openDeposit
  // can't be used.
  await fill({ Amount: '20000', 'For how long': '6' });
  await choose('When it matures', 'Renew it');
  bank.trouble('otd', 'bare');
  await press('Continue');
  await read('6 months');
  await confirm();
  await read('Your time deposit is open.');
  // 84250.75 less 20000.00 leaves 64250.75.
  expect(balances('Everyday', 'Time')).toEqual(['64250.75', '150000.00', '20000.00']);
  expect(complaints).toEqual([]);
});

it('tops a deposit up, withdraws a part and breaks it early', async () => {
  // Found by the end of its number, because its balance changes between the visits: 150 000,00,
  // then 151 234,50, then 131 234,50.
  const openDetails = () => page.getByRole('button', { name: /••••\s5127/ }).click();
  await openDetails();
  await press('Top up');
  await type({ Amount: '1234,5' });
  await acceptTerms();
  bank.trouble('otd', 'lost');
  await press('Continue');
  await read('We got no answer.');
  await answer('OK');
  // The amount and the accepted terms outlast the lost answer, so neither is entered again.
  await press('Continue');
  await read(/^RUB\s151\s234,50/);
  await confirm();
  await press('Done');

  await openDetails();
  await press('Withdraw a part');
  await fill({ Amount: '150000' });
  // Moving on to another field makes the form judge the amount.
  await field('Into').focus();
  // The top-up counts already: of 151 234,50 all but 10 000 may be withdrawn.
  await read(/^Please enter no more than 141\s234,5/);
  await look('too much');
  await fill({ Amount: '20000' });
  await choose('Into', /^Savings Account/);
  await acceptTerms();
  await press('Continue');
  await look('withdrawal');
  await confirm();
  await press('Done');
  // Everyday Account paid the top-up, 84250.75 less 1234.50. The 20000.00 withdrawn went to
  // Savings Account and leaves 131234.50 in the deposit.
  expect(balances('Everyday', 'Savings', 'Time')).toEqual(['83016.25', '332423.14', '131234.50']);

  await openLedger('Time Deposit');
  await chooseInLegacyMenu('Time deposits');
  await openDetails();
  await press('Break this deposit early');
  // Cancelling asks first, and Yes leads back to the details, from where the same flow is begun
  // again.
  await press('Cancel');
  await press('Yes');
  await title('Time Deposit •••• 5127').waitFor();
  await press('Break this deposit early');
  await giveCodeInLegacyPage();
  await press('Read the terms and conditions');
  await look('terms');
  await press('Back');
  await acceptTerms();
  await look('early break');
  await press('Continue');
  await confirm();
  await press('Done');
  await read('You have no time deposits at present.');
  await look('empty');
  // Everyday Account gains 131396.30, which is the 131234.50 of the deposit and 161.80 more. There
  // is no third balance, as the deposit is closed.
  expect(balances('Everyday', 'Savings', 'Time')).toEqual(['214412.55', '332423.14']);
  // Its details were open behind all this.
  await chooseInLegacyMenu('Planned payments');
  await press('Back');
  await read('Hello, ');
  expect(unexpected(/ERR_INVALID_HTTP_RESPONSE/)).toEqual([]);
});

it('says so when it is not known whether a deposit was closed', async () => {
  await openDeposit('20000');
  await confirm();
  await press('Done');
  await tapRow(/RUB\s20\s000,00/);
  await press('Close this deposit');
  await giveCodeInLegacyPage();
  // Once the field is gone the code has been dealt with, and the trouble set next meets Continue.
  await field('Enter One-Time Password').waitFor({ state: 'hidden' });
  // A flow that begins anew wants to know anew who asks.
  bank.trouble('otd', 'lost');
  await press('Continue');
  await read('We got no answer.');
  await answer('OK');
  await press('Continue');
  await giveCodeInLegacyPage();
  await read('Check and confirm');
  bank.trouble('otd', 'lost');
  await confirm();
  await read("We don't know whether this went through");
  await press('Ok');
  await read('Hello, ');
  await read(/84\s250,75/);
  // The answer was lost but the deposit was closed: its 20000.00 is back in Everyday Account, and
  // the older deposit alone remains.
  expect(balances('Time')).toEqual(['150000.00']);
});
