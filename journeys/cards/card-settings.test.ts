import Big from 'big.js';
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import { raiseLimit } from '#stand-ins/bank/books/limit-raises';
import { switchesOf } from '#stand-ins/bank/card-settings';
import {
  answer,
  bank,
  button,
  complaints,
  giveCodeByMessage,
  heading,
  look,
  open,
  openScreen,
  page,
  press,
  read,
  start,
  takeWay,
  tap,
  tapRow,
  title,
} from '../support/journey';

const home = 'postlogin/dashboard/dashboard_101';
/**
 * Returns a locator and not a state, so each check made through it sees the switch as it is at
 * that moment.
 */
const toggle = (name: string) => page.getByRole('switch', { name });
/**
 * Reads the first card from the books at each call, so polling it sees a change as soon as the
 * bank has made it.
 */
const card = () => bank.customer().books.accounts('card')[0]!;
/**
 * Reads the colour as the browser has computed it, which comes in the form rgb(r, g, b) however
 * the stylesheet writes it. The comparisons below rely on that form.
 */
const inkOf = (name: string) =>
  page.locator('summary', { hasText: name }).evaluate((face) => getComputedStyle(face).color);

it('settles where a card works, and shows what the bank holds whatever comes of a change', async () => {
  await start({ signedOn: true });
  await openScreen(home);
  await press('Manage');
  await heading('Card settings').waitFor();
  await read('Pay up to RUB 3 000,00 without a PIN');
  await look('the settings');

  // A step-up that is left changes nothing, and a second tap begins none.
  await toggle('Contactless payments').dblclick();
  await heading('Enter your one-time code').waitFor();
  await page.keyboard.press('Escape');
  // The switch has to become usable again as well as stand at on. Polling gives the page time to
  // settle after the prompt has gone.
  await expect.poll(() => toggle('Contactless payments').isEnabled()).toBe(true);
  await expect.poll(() => toggle('Contactless payments').isChecked()).toBe(true);

  await tap(toggle('Contactless payments'));
  await giveCodeByMessage();
  // The books are asked first and the page second: the change has to reach the bank, and the
  // switch has to follow it.
  await expect.poll(() => switchesOf(card()).isContactless).toBe(false);
  await expect.poll(() => toggle('Contactless payments').isChecked()).toBe(false);

  // Nobody has heard the answer, but the bank has done it.
  bank.trouble('cards/overseasUsage', 'lost');
  await tap(toggle('Use abroad'));
  await press('Yes, go on');
  await read("We don't know");
  await look('nobody knows');
  await page.keyboard.press('Escape');
  // Once the message is closed, the page shows what the bank holds: the card works abroad although
  // the answer never came.
  await read(/^Works abroad from/);
  expect(await toggle('Use abroad').isChecked()).toBe(true);
  // Use abroad is granted for a span and not for good: it begins today and ends 90 days later, and
  // both days are kept with the card.
  expect(card().abroad).toEqual({ from: today(), to: addDays(today(), 90) });

  bank.trouble('cards/overseasUsage', 'refusal');
  // The switch is on by now, so this tap tries to turn it off. After the refusal it has to stand
  // at on again, as the bank still has it.
  await tap(toggle('Use abroad'));
  await press('Yes, go on');
  await read('Nothing has changed');
  await page.keyboard.press('Escape');
  await expect.poll(() => toggle('Use abroad').isChecked()).toBe(true);

  await press('Lock');
  await press('Lock card');
  await giveCodeByMessage();
  await heading('Your card is locked').waitFor();
  await answer('Done');
  await read('Nobody can pay with it until you unlock it.');
  // A locked card keeps its settings in view, but they can't be changed until it is unlocked.
  expect(await toggle('Use abroad').isDisabled()).toBe(true);
  await page.setViewportSize({ width: 320, height: 900 });
  await look('a locked card on a small phone');
  await press('Back');
  await button('Manage').waitFor();
  await read('Locked');
});

it('leads to a higher limit for a while, and shows it while it holds', async () => {
  await start({ signedOn: true });
  const cashback = bank.customer().books.accounts('card')[1]!;
  // The second card is locked directly in the books. This has to happen before the app is opened,
  // so that the page finds it locked.
  cashback.status = 'locked';
  await open();
  await takeWay('Card settings');
  await tap(page.getByText('Platinum Card'));
  await tapRow('Cashback Card');
  await press('Unlock card');
  // The first button opens a question, and the one of the same name in that dialog gives the
  // go-ahead.
  await answer('Unlock card');
  await giveCodeByMessage();
  await heading('Your card is unlocked').waitFor();
  await answer('Done');
  await read('Pay with points');
  await tapRow('A higher limit for a while');
  await heading('New limit').waitFor();
  await read(/Cashback Card/);
  await look('a higher limit for a while');
  // The raise is entered in the books while the app is open, to last 20 days from today. Taking
  // the way to the settings again makes the page show it.
  raiseLimit(cashback, { limit: new Big(150_000), from: today(), until: addDays(today(), 20) });
  await takeWay('Card settings');
  await read('RUB 150 000,00');
  await look('a limit that is higher for a while');
  expect(complaints).toEqual([]);
});

it('activates a card whose number pays already, and gives it a PIN', async () => {
  await start({ market: 'HK', customer: 'demo-digital' });
  await open();
  await takeWay('Card settings');
  await read('This card is new.');
  await look('a card whose number pays already');
  // A new card can be locked and unlocked before it has been activated. Unlocking does not
  // activate it, which is why that step still follows.
  await press('Lock');
  await press('Lock card');
  await giveCodeByMessage();
  await answer('Done');
  await read('This card is locked.');
  await press('Unlock card');
  await answer('Unlock card');
  await giveCodeByMessage();
  await answer('Done');
  await press('Activate card');
  await answer('Activate card');
  await giveCodeByMessage();
  await heading('Your card is ready').waitFor();
  await answer('Done');
  await expect.poll(() => page.getByText('This card is new.').count()).toBe(0);

  await press('New PIN');
  await heading('A PIN for this card').waitFor();
  await look('what a PIN is for');
  await answer('Choose a PIN');
  await read('Avoid dates');
  await look('a new PIN');
  expect(complaints).toEqual([]);
});

it('shows the points of a locked card, and leads to its lock where it would have to pay', async () => {
  await start({ market: 'HK', signedOn: true });
  // Neither card can pay now: the first is locked and the second blocked. Were the second left
  // usable, a balance transfer could go to it and the lock would not come up.
  Object.assign(card(), { status: 'locked' });
  Object.assign(bank.customer().books.accounts('card')[1]!, { status: 'blocked' });
  await open();
  await takeWay('Points of a card');
  // Looking at points costs nothing, so the lock does not stand in the way here as it does for the
  // balance transfer.
  await read(/24,800/);
  await takeWay('Balance transfer');
  await title('Your Platinum Card is locked').waitFor();
  await look('locked where it has to pay');
  await press('Go to the card');
  await press('Unlock card');
  await answer('Unlock card');
  await giveCodeByMessage();
  await answer('Done');
  await takeWay('Balance transfer');
  await title('Balance transfer').waitFor();
  expect(complaints).toEqual([]);
});

it('leads on with the card that was chosen, and shows it again afterwards', async () => {
  await start({ signedOn: true });
  await openScreen(home);
  await press('Manage');
  await heading('Card settings').waitFor();
  // The name is white on the first card. On the white card further down it has to turn dark, or
  // nobody could read it.
  expect(await inkOf('Platinum Card')).toBe('rgb(255, 255, 255)');
  await tap(page.getByText('Platinum Card'));
  await look('other cards');
  await tapRow('Cashback Card');
  // This one is white.
  await expect.poll(() => inkOf('Cashback Card')).toBe('rgb(16, 36, 58)');
  await look('a white card');
  await tapRow('A higher limit for good');
  await title('Raise your credit limit').waitFor();
  await read(/Cashback Card/);
  await look('a higher limit');
  await press('Back');

  await press('Report lost');
  await heading('Which cards are missing?').waitFor();
  // The card chosen in the settings comes along and is ticked already, so the customer need not
  // look for it again.
  expect(await page.getByRole('checkbox', { name: /Cashback Card/ }).isChecked()).toBe(true);
  await press('Back');
  await tapRow('Replace card');
  await heading('Which cards do you want to replace?').waitFor();
  await press('Back');
  await heading('Card settings').waitFor();
  await read('Cashback Card');
  // Not back into what he has left.
  await press('Back');
  // One Back leads home, although several pages were visited from the settings in between. Those
  // were left with Back and must not stay in the history.
  await button('Manage').waitFor();

  // The same page is entered from the app's settings this time, so Back has to end there and not
  // at the home screen.
  await openScreen('postlogin/menu/settings100');
  await press('Card settings');
  await press('Report lost');
  await heading('Which cards are missing?').waitFor();
  await press('Back');
  await heading('Card settings').waitFor();
  await press('Back');
  await title('Settings').waitFor();
  await look('the way in from the settings');

  // No other card in place of one that is gone.
  await openScreen('postlogin/managecard/cardsettings_200?cardListcloakedNo=gone');
  await read("We can't find this card.");
  // The address names a card that the customer does not have. Showing another instead could get
  // the wrong card locked, so there is no Lock until one is chosen from the list.
  expect(await button('Lock').count()).toBe(0);
  await look('a card that is gone');
  await tapRow('Cashback Card');
  await button('Lock').waitFor();
  expect(complaints).toEqual([]);
});

it('turns QuickPass on where cards have it', async () => {
  await start({ market: 'HK', signedOn: true });
  await openScreen('');
  await takeWay('Card settings');
  await tap(toggle('QuickPass'));
  await press('Yes, go on');
  // QuickPass is switched on at the bank without a one-time code, unlike the change to contactless
  // payments above.
  await expect.poll(() => switchesOf(card()).isQuickPass).toBe(true);
  await expect.poll(() => toggle('QuickPass').isChecked()).toBe(true);
  await look('in another market');
  await press('Back');
  await page.getByRole('dialog', { name: "Phone's home" }).waitFor();
});
