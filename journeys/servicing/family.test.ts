/** Parents look after the accounts and cards of their children, who take them over when they are 18. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  complaints,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  heading,
  look,
  lookAtBothSizes,
  open,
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

/**
 * A function and not a constant, because `page` is to be read when the switch is needed and not
 * while the module loads, before `start` has run.
 */
const control = () => page.getByRole('switch', { name: 'Parental control' });

// The order matters: limits, lock and cash abroad are all changed while parental control is on,
// and only then is it switched off, so that the same rows can be opened again as things that the
// parent may no longer change.
it("lets a parent settle what a child's card can do, while parental control is on", async () => {
  await start({ market: 'HK', customer: 'demo-parent' });
  // Kept for the whole test: the checks on the card and on `childhood` read this record after each
  // change made in the page, so it has to be the one that the bank itself works on.
  const child = bank.customer('demo-child');
  await open();
  await takeWay('Profile and settings');
  await tap(row('Profile and accounts'));
  await tap(row('My family'));
  await read('Whose account do you want to look after?');
  await lookAtBothSizes('children');
  await tap(row('Mia Ferrin'));
  await title('Mia Ferrin').waitFor();
  await lookAtBothSizes('a child');

  await tap(row('Limits and functions'));
  await read(/Mia Ferrin/);
  // The amounts are typed with a comma between the thousands. The 9,000 comes back further down as
  // "HKD 9,000", once the page only shows the limits.
  await fill({ 'Daily spending limit': '9,000', 'Daily card-not-present limit': '1,000' });
  await lookAtBothSizes('limits of a child');
  await press('Confirm');
  await giveCodeByMessage();
  await title('The card is updated').waitFor();
  await press('Done');
  await title('Mia Ferrin').waitFor();

  await tap(row('Lock the card'));
  await title('Lock this card?').waitFor();
  await look('lock');
  // The question repeats the words of the row that opened it, so the last button of that name is
  // taken. The wait for the question's title has to come first, or the tap could fall on the row
  // again.
  await tap(button('Lock the card').last());
  await giveCodeByMessage();
  await title('The card is locked').waitFor();
  // Reads the bank directly, which is sound only because the title before it has been waited for;
  // `expect` on a plain value does not wait.
  expect(child.books.debitCards[0]?.status).toBe('locked');
  await answer('Done');
  await tap(row('Unlock the card'));
  await title('Unlock this card?').waitFor();
  await tap(button('Unlock the card').last());
  // Unlocking takes one more confirmation here and no code, while locking takes a code.
  await press('Yes, go on');
  await title('The card is unlocked').waitFor();
  await answer('Done');

  await tap(row('Cash abroad'));
  await press('Choose the days');
  // Both days are accepted as the picker offers them, so the test depends on no calendar date.
  // That is also why only the existence of a stay is checked afterwards, and not its days.
  for (const day of ['First day abroad', 'Last day abroad']) {
    await tap(page.getByText(day).first());
    await answer('Done');
  }
  await press('Set schedule');
  await giveCodeByMessage();
  await title('The card is ready for the stay').waitFor();
  await look('abroad');
  expect(child.books.debitCards[0]?.abroad).toBeDefined();
  await press('Done');
  await title('Mia Ferrin').waitFor();

  await tap(row(/^Parental control/));
  await control().waitFor();
  await lookAtBothSizes('parental control');
  // The refusal meets the next change only: the first tap fails and the switch must return to on,
  // and the second tap then really turns it off.
  bank.trouble('myFamily/parentalToggleUpd', 'refusal');
  await tap(control());
  await title('Parental control has not changed').waitFor();
  await answer('Close');
  // Polled, because `isChecked` answers at once and the switch may need a moment to go back.
  await expect.poll(() => control().isChecked()).toBe(true);
  await tap(control());
  await read(/can't change it/);
  expect(child.childhood?.isUnderControl).toBe(false);
  await press('Back');
  await tap(row('Limits and functions'));
  // With control off the page still shows the limit saved above, but as text that belongs to the
  // child.
  await read(/only your child can change this/);
  await read('HKD 9,000');
  await lookAtBothSizes('limits that the child settles');
  await press('Back');
  await tap(row('Cash abroad'));
  await read(/You cannot update your child's details/);
  await lookAtBothSizes('overseas notice');
  await press('Back');

  bank.trouble('eStatements/dates', 'fault');
  await tap(row('E-statements'));
  await press('Try again');
  await read(/Which month/);
  await heading('Mia Ferrin · Statements').waitFor();
  await look('statements');
  await tap(page.getByRole('checkbox'));
  await press('Open the statement');
  await giveCodeByMessage();
  await dialog().getByRole('link').waitFor();
  await answer('Close');
  await press('Back');
  await title('Mia Ferrin').waitFor();
  await press('Back');
  await title('My family').waitFor();
  await press('Back');
  await title('Profile and accounts').waitFor();
  // The pattern lets through the refusal and the fault that the test has caused itself; anything
  // else that was complained of fails it.
  expect(unexpected(/REFUSED|500/)).toEqual([]);
});

it("settles a child's daily limits, and tries again", async () => {
  await start({ market: 'SG', customer: 'demo-parent' });
  await open();
  // Set before the way is taken, since opening the page is what asks for the list.
  bank.trouble('myFamily/childList', 'bare');
  await takeWay('My family');
  await title("We can't show your family right now").waitFor();
  await look('unavailable');
  await press('Try again');
  await tap(row('Mia Ferrin'));
  await tap(row('Daily limits'));
  await tap(row(/^Daily spend limit/));
  await fill({ 'New limit': '300' });
  await press('Update');
  await read(/Mia Ferrin/);
  await look('review');
  await press('Confirm');
  await giveCodeByMessage();
  await title('The limit is updated').waitFor();
  await press('Done');
  await read('SGD 300');
  await press('Back');
  await title('Mia Ferrin').waitFor();

  // Checked here, before the lost answer below can add complaints of its own.
  expect(unexpected(/500/)).toEqual([]);
  await tap(row(/^Parental control/));
  // A lost answer is not a refusal: the change reaches the bank and only the reply fails to
  // arrive. The page therefore says that it does not know, and the row shows Off afterwards.
  bank.trouble('myFamily/parentalToggleUpd', 'lost');
  await tap(control());
  await read("We don't know whether this went through");
  await look('nobody knows');
  await answer();
  await title('Mia Ferrin').waitFor();
  await row(/^Parental control.*Off/).waitFor();
  // A reload does not return to the child's page but to the list of children.
  await page.reload();
  await title('My family').waitFor();
});

it('hands the account over at 18', async () => {
  await start({ market: 'HK', customer: 'demo-grown-up' });
  await open();
  await takeWay('Profile and settings');
  await tap(row('Security & App'));
  await tap(row('Parental control'));
  await read('Congratulations on turning 18!');
  await lookAtBothSizes('upgrade');
  // The button stays disabled until the box is ticked; having read the terms does not tick it.
  expect(await button('Upgrade now').isDisabled()).toBe(true);
  await tap(row('Terms from 18 on'));
  await look('terms');
  await answer();
  await tap(page.getByRole('checkbox'));
  await press('Upgrade now');
  await heading('Enter your one-time code').waitFor();
  // Leaving the code prompt must send nothing. Of the two requests counted below, one is the
  // refused one and one comes from the double click, so neither this attempt nor the second click
  // adds a third.
  await page.keyboard.press('Escape');
  bank.trouble('myFamily/upgrade', 'refusal');
  await press('Upgrade now');
  await giveCodeByMessage();
  await title('Nothing has changed').waitFor();
  await look('refused');
  await answer('Close');
  await button('Upgrade now').dblclick();
  await giveCodeByMessage();
  await title('Your account is upgraded').waitFor();
  await lookAtBothSizes('upgraded');
  expect(sent('myFamily/upgrade')).toBe(2);
  expect(bank.customer('demo-grown-up').childhood).toBeUndefined();
  await press('Back to Security & App');
  await title('Security & App').waitFor();
  await expect.poll(() => row('Parental control').isVisible()).toBe(false);
  expect(unexpected(/REFUSED|500/)).toEqual([]);
});

it('shows a child what only the parent settles', async () => {
  await start({ market: 'HK', customer: 'demo-child' });
  await open();
  await takeWay('Parental control');
  await read(/Your parent settles the limits/);
  await look('a child under control');
  await press('Back');
  await takeWay('Cards and accounts');
  await tap(row(/^Debit Card/));
  await tap(row('Limits and functions'));
  await read(/only your parent can change this/);
  await look('limits that the parent settles');
  // `count` does not wait, so zero means something only after the text above has appeared.
  expect(await field('Daily spending limit').count()).toBe(0);

  const { childhood } = bank.customer('demo-child');
  // Stands in for the parent's switch by changing the bank's record. The page is then left and
  // opened again, to load the new state. Were there no `childhood`, the step would be skipped and
  // the wait for the field would fail.
  if (childhood) childhood.isUnderControl = false;
  await press('Back');
  await tap(row('Limits and functions'));
  await field('Daily spending limit').waitFor();
  expect(complaints).toEqual([]);
});
