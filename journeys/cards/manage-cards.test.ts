/** All cards and accounts in one place, and a debit card that draws on another account. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  changeContainerRules,
  giveCodeByMessage,
  heading,
  homeSheet,
  look,
  open,
  openScreen,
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

const confirmation = 'account_linkage/ktro_crdLink_confirmation';

it('links a debit card to another account, from the list of all cards', async () => {
  await start({ customer: 'demo-services' });
  const { books } = bank.customer('demo-services');
  // The object is kept, so it tells after each attempt which account the bank has for this card.
  const [card] = books.debitCards;
  await open();
  await takeWay('Cards and accounts');
  await title('Cards and accounts').waitFor();
  await read('Kim Harper');
  await look('cards and accounts');
  await page.setViewportSize({ width: 320, height: 844 });
  await look('cards and accounts on a small phone');

  await tap(row(/Kim Harper/));
  await read('Only the person who has this card');
  await look('a card of somebody else');
  await press('Done');

  await tap(row(/^Debit Card/));
  await title('Manage debit card').waitFor();
  await read(/Everyday Account/);
  await look('a debit card');
  await tap(row('Link to another account'));
  await read('Which account should your');
  // No other account is chosen yet; the button opens once one is tapped.
  expect(await button('Update').isDisabled()).toBe(true);
  await tap(row(/Savings/));
  await look('accounts to choose from');

  await press('Update');
  await heading('Enter your one-time code').waitFor();
  // Closing the code sends no change: of the two confirmations counted further down, one is the
  // refused try and the other the double click.
  await page.keyboard.press('Escape');
  bank.trouble(confirmation, 'refusal');
  await press('Update');
  await giveCodeByMessage();
  await title('Unable to switch account').waitFor();
  await look('refused');
  await answer('Close');
  expect(card?.account.name).toBe('Everyday Account');

  await button('Update').dblclick();
  await giveCodeByMessage();
  await title('Your card is linked').waitFor();
  await look('linked');
  expect(sent(confirmation)).toBe(2);
  expect(card?.account.name).toMatch(/Savings/);
  await press('Done');
  await title('Manage debit card').waitFor();
  // The page of the card must show the new account on return, and not what it had loaded before.
  await read(/Savings/);
  await look('the card afterwards');
  // Asked here, before the lost answer that follows could add to it.
  expect(unexpected()).toEqual([]);

  await tap(row('Link to another account'));
  await tap(row(/^Everyday Account/));
  // The change is made at the bank, but its answer never arrives. On return the page must show
  // what the bank has, which is Everyday Account, linked back.
  bank.trouble(confirmation, 'lost');
  await press('Update');
  await giveCodeByMessage();
  await read('Please open this card again');
  await answer();
  await title('Manage debit card').waitFor();
  await read(/Everyday Account/);
  await press('Back');
  await title('Cards and accounts').waitFor();
});

it('leads to what each card and account can do, as its state allows', async () => {
  await start({ market: 'HK', customer: 'demo-services' });
  const { books } = bank.customer('demo-services');
  const [debitCard, atmCard] = books.debitCards;
  if (debitCard) debitCard.status = 'locked';
  await open();
  // Set once the program is open, so that it hits the list fetched for this page. The failure
  // takes the credit cards from the page, and 'Try again' brings them.
  bank.trouble('manageCard/cardListing', 'unheard');
  await takeWay('Cards and accounts');
  await read("We can't show your credit cards right now.");
  await look('without credit cards');
  await press('Try again');
  await tap(row(/^Platinum Card/));
  await title('Card settings').waitFor();
  await press('Back');

  // The pattern wants 'Locked' in the same row, so the state has to show in the list already.
  await tap(row(/^Debit Card.*Locked/));
  await title('Manage debit card').waitFor();
  // isHidden answers at once and waits for nothing, so it proves something only after the title
  // has appeared.
  expect(await row('Link to another account').isHidden()).toBe(true);
  await look('a locked card');
  await tap(row('Replace this card'));
  await title('Which cards do you want to replace?').waitFor();
  // The card from which he comes is ticked beforehand.
  expect(await page.getByRole('checkbox', { name: /^Debit Card/ }).isChecked()).toBe(true);
  await press('Back');
  await title('Manage debit card').waitFor();
  await press('Back');
  await tap(row(/^ATM Card/));
  await title('Manage ATM card').waitFor();
  expect(await row('PIN for online payments').isHidden()).toBe(true);
  await press('Back');
  await tap(row(/^Savings Account/));
  await title('Savings Account').waitFor();
  await press('Back');
  await press('Back');
  await homeSheet().waitFor();

  if (debitCard) debitCard.status = 'active';
  await takeWay('Change the account of a debit card');
  await read('Draws on Household Account');
  await look('cards to link');
  // With this answer the program must still offer the linked account, marked as linked now, and
  // another one to choose.
  bank.trouble('account_linkage/ktro_crdLink_accDetail', 'bare');
  await tap(row(/Household Account/));
  await row(/^Household Account.*linked now/).waitFor();
  await look('accounts that the bank has not listed');
  await tap(row(/^Everyday Account/));
  await press('Update');
  await giveCodeByMessage();
  await press('Done');
  await title('Link a debit card').waitFor();
  // Household Account was the account of the ATM card, so this is the card that has moved.
  expect(atmCard?.account.name).toBe('Everyday Account');
});

it('leads to the report of a lost debit card, where the market has none for all cards', async () => {
  await start({ customer: 'demo-services' });
  // Changed between start and open, so the program opens under this rule. With it off, the list
  // leads to the report for debit cards alone.
  await changeContainerRules({ featureRules: { enable_ktref_reportLost_L1: false } });
  await open();
  await takeWay('Cards and accounts');
  await tap(row('Report a lost or stolen debit card'));
  await read('Which debit card is lost or stolen?');
  await press('Back');
  await title('Cards and accounts').waitFor();
  expect(unexpected()).toEqual([]);
});

it('shows whoever has no card his accounts alone', async () => {
  await start({ customer: 'demo-accounts' });
  const { books } = bank.customer('demo-accounts');
  // With no card left, the page takes the title 'Your accounts'; after the application below it is
  // 'Cards and accounts' again.
  for (const card of books.debitCards) card.status = 'closed';
  await open();
  await takeWay('Cards and accounts');
  await title('Your accounts').waitFor();
  await look('accounts alone');
  await takeWay('Change the account of a debit card');
  await read('You have no debit card that is in use.');
  await look('nothing to link');
  await press('Done');

  await takeWay('Cards and accounts');
  await press('Apply for a debit card');
  await page.getByRole('checkbox').check();
  await press('Apply');
  await press('Done');
  await title('Cards and accounts').waitFor();
  await openScreen('postlogin/menu/settings100');
  await press('Cards and accounts');
  await tap(row(/^Debit Card.*To be activated/));
  await read('Report lost or stolen');
  await look('a new card');
  // Two steps back end in the settings, from where he came this time, and not at home.
  await press('Back');
  await press('Back');
  await title('Settings').waitFor();
  await open();
  await takeWay('Cards and accounts');
  await tap(row(/^Debit Card/));
  await tap(row('Activate this card'));
  await title('Activate debit card').waitFor();
});
