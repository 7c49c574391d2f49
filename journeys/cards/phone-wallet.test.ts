/** Debit cards on their way into the phone's wallet: from the card, from its account, and from the list of all. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  dialog,
  giveCodeByMessage,
  heading,
  look,
  open,
  page,
  press,
  read,
  row,
  start,
  takeWay,
  tap,
  title,
  troublePhone,
  unexpected,
} from '../support/journey';

/** What the console says of the trouble on the way. */
const known = /REFUSED|setCardIdFromKT error/;

/**
 * A function, so that `page` is read when a journey runs and not while the file is being loaded.
 */
const phoneSheet = () => page.getByRole('dialog', { name: 'Add to wallet' });

it('adds a card from its own page, once its holder agrees to what the wallet learns', async () => {
  await start({ market: 'HK', customer: 'demo-services' });
  await open();
  await takeWay('Cards and accounts');
  await tap(row(/^Debit Card/));
  await tap(row("Add to your phone's wallet"));
  await title('What the wallet learns').waitFor();
  await page.setViewportSize({ width: 320, height: 844 });
  await look('before the terms');
  // The box cannot be ticked until the terms have been opened, so the journey has to go through
  // them first.
  expect(await page.getByRole('checkbox').isDisabled()).toBe(true);
  await press('Terms and Conditions');
  await look('terms');
  // The terms lie over the dialog that asks, so they are the last one, and the button that ends
  // them is the last in it.
  await tap(dialog().last().getByRole('button').last());
  // Reading the terms is not yet agreeing: the button waits for the tick as well.
  expect(await button('Add to the wallet').isDisabled()).toBe(true);
  await page.getByRole('checkbox').check();

  await press('Add to the wallet');
  await heading('Enter your one-time code').waitFor();
  // The first request for a code is left without an answer. This leads back to the button, so the
  // refusal set next meets a fresh attempt.
  await page.keyboard.press('Escape');
  bank.trouble('fraudAnalysis/inquire', 'refusal');
  await press('Add to the wallet');
  await giveCodeByMessage();
  await title('Your card is not in the wallet').waitFor();
  await look('refused');
  // The trouble is used up by one attempt. Nothing is undone here, yet the next code leads on to
  // the phone's own sheet.
  await tap(dialog().last().getByRole('button', { name: 'Close' }).last());
  await press('Add to the wallet');
  await giveCodeByMessage();
  // Saying no to the phone is no failure: the same button starts again, and a new code is asked
  // for.
  await tap(phoneSheet().getByRole('button', { name: 'Not now' }));
  await press('Add to the wallet');
  await giveCodeByMessage();
  await tap(phoneSheet().getByRole('button', { name: 'Add' }));
  await title('Your card is in the wallet').waitFor();
  await look('added');
  await press('Done');

  await title('Manage debit card').waitFor();
  // With the card in the wallet, the same row leads to a notice instead of the terms.
  await tap(row("Add to your phone's wallet"));
  await read("Your debit card has been added to your phone's wallet.");
  await look('there already');
  await press('Done');
  await title('Manage debit card').waitFor();
  expect(unexpected(known)).toEqual([]);
});

it('adds a card from its account, and then another one', async () => {
  await start({ customer: 'demo-services' });
  const { books } = bank.customer('demo-services');
  const [account] = books.accounts('current');
  // A second active card is needed: once the first one is in the wallet, "Add another debit card"
  // has to have something left to offer.
  if (account) books.issueDebitCard({ account }).status = 'active';
  await open();
  await takeWay('Cards and accounts');
  await tap(row(/^Everyday Account/));
  // Set before the press, since the wallet is asked about its cards as the screen opens. "Try
  // again" then succeeds without further help.
  await troublePhone('isCardAdded');
  await press('Pay with your phone');
  await title("We can't open your phone's wallet").waitFor();
  await look('unavailable');
  await press('Try again');
  await title("Your phone's wallet").waitFor();
  await look('cards');
  await press('Add to the wallet');
  // The first press brings up a question whose button bears the same name, and this one agrees to
  // it.
  await answer('Add to the wallet');
  await giveCodeByMessage();
  await tap(phoneSheet().getByRole('button', { name: 'Add' }));
  await press('Add another debit card');
  await read('In the wallet');
  await page.setViewportSize({ width: 320, height: 844 });
  await look('one less');
  await press('Add later');
  await title('Everyday Account').waitFor();
  await press('Pay with your phone');
  await read('In the wallet');
  // The added card is still marked on a second visit, and the button is off as the list opens.
  expect(await button('Add to the wallet').isDisabled()).toBe(true);
  expect(unexpected(known)).toEqual([]);
});

it('warns nobody who has a single card where the market does without it', async () => {
  await start({ market: 'SG', customer: 'demo-services' });
  await open();
  await takeWay('Cards and accounts');
  await tap(row(/^Debit Card/));
  await tap(row("Add to your phone's wallet"));
  // The question comes at once here, with no page on what the wallet learns before it.
  await title('Add this card to the wallet?').waitFor();
  await look('without a warning');
  await press('Cancel');
  await title('Manage debit card').waitFor();
  await takeWay("Cards in the phone's wallet");
  await press('Add to the wallet');
  await giveCodeByMessage();
  await tap(phoneSheet().getByRole('button', { name: 'Add' }));
  await title('Your card is in the wallet').waitFor();
  // The only card is in the wallet by now, so no other is offered, and the list opened afresh has
  // nothing to show.
  expect(await button('Add another debit card').count()).toBe(0);
  await takeWay("Cards in the phone's wallet");
  await title('There is no card to add').waitFor();
  await look('none to add');
  expect(unexpected(known)).toEqual([]);
});
