/** What debit cards earn: points in bonus programmes, cashback from shops, and the rebate of the card itself. */
import { expect, it } from 'vitest';
import type { DebitCard } from '#stand-ins/bank/books/records';
import type { UserId } from '#stand-ins/bank/books/people';
import {
  answer,
  bank,
  button,
  complaints,
  dialog,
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
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * Books a purchase straight into the bank's books, past the app, on the account of the customer's
 * first debit card. A screen shows it once it loads its figures after that. The shop's name also
 * serves as the description.
 */
const pay = (shop: string, amount: number, userId?: UserId) => {
  const { books } = bank.customer(userId);
  const [card] = books.debitCards as [DebitCard];
  books.post({ from: card.account, to: shop, amount, description: shop });
};
/**
 * Looks for the label by a part of it, so the beginning of a programme's name is enough.
 */
const program = (name: string) => page.getByLabel(name);

it('lets the customer earn more points by bonus programmes, which a card joins once', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Profile and settings');
  await tapRow('Rewards');
  await tapRow('Debit card rewards');
  await read('Three times the points for groceries');
  await lookAtBothSizes('rewards');
  // Needs the exact text, since otherwise any text with these letters in it would match.
  await tap(page.getByText('Past', { exact: true }));
  await read('Double points for books');
  await look('past programmes');
  await tap(page.getByText('Active', { exact: true }));

  await tap(row('2 more programmes can be added'));
  await title('Add bonus programmes').waitFor();
  expect(await button('Continue').isDisabled()).toBe(true);
  await program('Five times the points').check();
  await program('Ten times the points').check();
  // Two places are free and two programmes are ticked, so a third can't be chosen. Taking one out
  // again leaves a single programme to be added, and one free place afterwards.
  expect(await program('Four times the points').isDisabled()).toBe(true);
  await program('Ten times the points').uncheck();
  await lookAtBothSizes('choice');
  await press('Continue');
  await lookAtBothSizes('confirmation');
  bank.trouble('debitRewards/addBonusPrograms', 'refusal');
  await press('Add');
  await read("The programmes haven't been added.");
  await look('refused');
  // Pressed on the same confirmation after the refusal. With the refused request that makes two in
  // all, so the double click may add just one.
  await button('Add').dblclick();
  await read('Pay with your card, and the extra points are yours.');
  expect(sent('addBonusPrograms')).toBe(2);
  await look('added');
  await press('Done');
  await row('1 more programme can be added').waitFor();

  // Paid after the card has joined, so that the programme counts: 10,000 gives 100 points at one
  // for each 100, and five times that is 500.
  pay('Trattoria Sole', 10_000);
  await tapRow('See how you earned them');
  await read('Trattoria Sole, 5 times the points');
  await read('500 points');
  await lookAtBothSizes('points earned');
  await tap(page.getByText('Used', { exact: true }));
  await read('Money on your account');
  await look('points used');
  await page.reload();
  await row('1 more programme can be added').waitFor();
  expect(unexpected()).toEqual([]);
});

it('shows cashback by month and by card, and leads to the shops that give it', async () => {
  await start({ customer: 'demo-new-debit' });
  // The cards are put to use in the books first, before the purchase and before the screen is
  // opened.
  for (const card of bank.customer('demo-new-debit').books.debitCards) card.status = 'active';
  pay('Juniper Coffee', 500, 'demo-new-debit');
  await open('?link=LUMORA_DEBITCASHBACK');
  // The shop gives back 5 percent: 25,00 of the 500 just paid.
  await read('RUB 25,00');
  await lookAtBothSizes('cashback');
  await tapRow('All that has come back');
  await read('Total cashback with this card', dialog());
  await look('cashback, total');
  await press('Close');
  await tapRow(/^Juniper Coffee/);
  await read('Juniper Coffee has a site of its own.');
  await look('cashback, leaving');
  await press('Cancel');
  // Changes to the card that has paid nothing. The cashback belongs to a card, so it has to fall
  // to zero.
  await tapRow(/Debit card/);
  await answer();
  await read('RUB 0,00');
  await look('cashback, none');

  await open('?link=managecards');
  await tapRow(/••••\s3057/);
  await tapRow('Rewards');
  await button('Choose bonus programmes').waitFor();
  // Programmes belong to one card as well: the first has some already, while the second has none
  // and has earned nothing.
  await tap(page.locator('debitcard').first());
  await read('Three times the points for groceries');
  await tap(page.locator('debitcard').last());
  await tapRow('See how you earned them');
  await read("You haven't earned any points with this card yet.");
  await look('nothing earned');
  await press('Back');
  await button('Choose bonus programmes').waitFor();
  await lookAtBothSizes('second card');
  await press('Choose bonus programmes');
  await program('Ten times the points').check();
  await press('Continue');
  // The answer is lost but the programme is added, so the app admits that it doesn't know, and the
  // list of active programmes then shows it.
  bank.trouble('debitRewards/addBonusPrograms', 'lost');
  await press('Add');
  await read('Your active bonus programmes show how things stand.');
  await look('lost answer');
  await answer();
  await read('Ten times the points at the cinema');
  await press('Back');
  await read('Instant cashback');
  expect(unexpected(/addBonusPrograms|no answer/)).toEqual([]);
});

it('shows what the card itself gives back, once there is one in use', async () => {
  await start({ signedOn: true });
  const [card] = bank.customer().books.debitCards as [DebitCard];
  // Must be set before the dashboard is opened, so that the app meets a customer without a debit
  // card in use.
  card.status = 'inactive';
  await open('?link=LUMORA_DASHBOARD');
  await tapRow('Debit Mastercard rebate');
  await title('This is not for you yet').waitFor();
  await lookAtBothSizes('rebate, not qualified');
  await open('?link=DEBITREWARDS');
  await read('You have no debit card in use.');
  await look('rewards, no card');
  await open('?link=LUMORA_MASTERCARDREBATE');
  await tapRow('Get or activate a card here');
  await read(/Debit Card/i);
  // The card is put to use and pays while the customer is on another screen. Going back has to ask
  // the bank again, or the screen would still say that he doesn't qualify.
  card.status = 'active';
  pay('Greenway Pharmacy', 1200);
  await press('Back');
  await title('Debit Mastercard rebate').waitFor();
  // One percent of the 1,200 just paid.
  await read('12,00');
  await lookAtBothSizes('rebate');
  await tapRow('View more');
  await read('Starlight Cinema');
  await look('rebate, all');
  await press('Back');
  await tapRow('Visit website');
  await look('rebate, leaving');
  await press('Cancel');
  await tapRow('Find out more here');
  await look('rebate, how');
  expect(complaints).toEqual([]);
});
