/** Customers look after what a card has earned, from wherever they look for it. */
import { expect, it } from 'vitest';
import type { Account } from '#stand-ins/bank/books/records';
import {
  answer,
  bank,
  button,
  dialog,
  fill,
  giveCodeByMessage,
  look,
  lookAtBothSizes,
  open,
  openScreen,
  page,
  press,
  read,
  row,
  sent,
  start,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

const alwaysPay = () => page.getByRole('switch', { name: /Always pay with points/ });

it('spends what a card has earned, and shows what else it was spent on', async () => {
  await start({ signedOn: true });
  await openScreen('postlogin/dashboard/dashboard_101');
  await read('24 800 points');
  await lookAtBothSizes('card dashboard');
  await press('Show Cashback Card');
  await tapRow('3 150 points');
  await title('Cashback Card').waitFor();
  await tapRow('Redemption history');
  await read("You haven't spent any rewards of this card yet.");
  await look('no history');
  await press('Back');
  await tapRow('Turn into cash');
  // This is the whole of the card: at ten points for a rouble, 315 takes all 3 150.
  await fill({ 'Cash that you want': '315' });
  await press('Convert now');
  await giveCodeByMessage();
  await press('Done');
  await title('Cashback Card').waitFor();
  // The anchors matter. Without them "3 150 points" would match too, as it ends in "0 points".
  await read(/^0 points$/);
  await tapRow('Another card');
  await read('Rewards of which card?');
  await look('cards');
  await answer(/Platinum Card/);
  await read('24 800 points');
  await lookAtBothSizes('points');
  await tapRow('Pay your purchases in instalments');
  await title('Pay purchases in instalments').waitFor();
  await press('Back');
  // Back has to lead to the card chosen last, not to the Cashback Card with which the journey
  // began.
  await title('Platinum Card').waitFor();

  await tapRow('Redemption history');
  await read(/2 vouchers/);
  await lookAtBothSizes('history');
  // The answer can't be read by the browser, so the next page of the history fails to load. What
  // is already shown stays, and a second press fetches the rest.
  bank.trouble('rewardsRedeem/redemptionHistory', 'unheard');
  await press('Show more');
  await answer();
  await press('Show more');
  await read(/A month of coffee/);
  // The button goes away when nothing is left to load.
  await button('Show more').waitFor({ state: 'detached' });
  await press('Sort and filter');
  await answer('Oldest to newest');
  await answer('Last 6 months');
  await lookAtBothSizes('order');
  // Order and period are only chosen in the dialog until now. This applies them together.
  await answer('Show');
  await read(/Starlight Cinema, 2 vouchers/);
  await look('ordered');
  await press('Back');
  await press('Back');
  await read('Welcome back,');
  expect(unexpected(/ERR_INVALID_HTTP_RESPONSE/)).toEqual([]);
});

it('lets points pay by themselves, for a while and up to a limit', async () => {
  await start({ signedOn: true });
  await open('?link=LUMORA_DASHBOARD');
  await read('24 800 points');
  await row(/24 800 points/).scrollIntoViewIfNeeded();
  await lookAtBothSizes('dashboard with rewards');
  await tap(row(/24 800 points/));
  await tap(alwaysPay());
  await read('RUB 500,00');
  await lookAtBothSizes('limits');
  await press('Close');
  // Closing the list of limits is no choice, so the switch must fall back to off.
  expect(await alwaysPay().isChecked()).toBe(false);
  await tap(alwaysPay());
  await answer(/1 000,00/);
  await look('periods');
  await answer('3 months');
  await read('Always pay with points?');
  await lookAtBothSizes('always pay');
  bank.trouble('rewardsRedeem/alwaysPWPEnrollment', 'refusal');
  await answer('Switch on');
  await read('Nothing has changed');
  await look('refused');
  await answer('Close');
  // After a refusal he returns to the periods. The limit chosen before still holds and isn't asked
  // for again.
  await answer('3 months');
  // Several dialogs can lie on top of one another, and the last match is the one opened last. The
  // double click must send a single request.
  await dialog().getByRole('button', { name: 'Switch on' }).last().dblclick();
  await read(/Purchases from/);
  await look('on');
  // One refused, one accepted.
  expect(sent('alwaysPWPEnrollment')).toBe(2);

  const { books } = bank.customer();
  const [card] = books.accounts('card') as [Account];
  // Purchases go straight into the books, as if made in the shop. The app learns of them when it
  // next asks.
  const buy = (shop: string, amount: string) =>
    books.post({ from: card, to: shop, amount, description: shop });
  // This one lies within the limit of 1 000: points pay all of it, which takes 3400, and it earns
  // 3. The next, of 1990, lies above the limit, takes no points and earns 20. So 24 800 becomes 21
  // 423.
  buy('Juniper Coffee', '340');
  buy('Summit Sports', '1990');
  // Both have earned some, too.
  expect(card.points).toBe(24_800 - 3400 + 3 + 20);
  await press('Back');
  await tap(row(/21 423 points/));
  await tapRow('Redemption history');
  // The pattern allows any white space after the currency, a no-break space included.
  await read(/Juniper Coffee RUB\s340,00/);
  await press('Back');

  await tap(alwaysPay());
  await look('about to end');
  // The refusal meets the question about the present state, not the switching off. The page must
  // still say that it is off.
  bank.trouble('rewardsRedeem/alwaysPWPInquiry', 'refusal');
  await answer('Continue');
  await read('Off');
  buy('Juniper Coffee', '340');
  // The same purchase as before now takes no points and earns its 3: 21 423 becomes 21 426.
  expect(card.points).toBe(21_426);
  expect(unexpected()).toEqual([]);
});
