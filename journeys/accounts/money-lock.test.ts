/** Money that stays in its account, where nobody can take it. */
import { expect, it } from 'vitest';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  bank,
  button,
  dialog,
  fill,
  homeSheet,
  lastRow,
  look,
  open,
  page,
  press,
  pressPhoneBack,
  read,
  refuseRepeat,
  sent,
  start,
  takeWay,
  tap,
  title,
  unexpected,
} from '../support/journey';

/**
 * Used both to cause trouble and to count requests, so the two speak of the same call.
 */
const hold = 'moneyLock/updateHoldingAmount';

it('locks money in an account, and shows everywhere that less can be spent', async () => {
  await start({ market: 'SG', customer: 'demo' });
  const savings = bank.customer().books.accounts('savings')[0]!;
  await open();
  await takeWay('Lock money');
  await read('Keep your savings out of reach');
  await look('introduction');
  await press('Get started');
  await read('SGD 31,240.00');
  await look('accounts');
  await tap(lastRow(/^Savings Account/));

  await fill({ Amount: '40000' });
  await page.getByRole('alert').getByText('You can lock up to SGD 31,240.00').waitFor();
  expect(await button('Continue').isDisabled()).toBe(true);
  await look('too much');
  await fill({ Amount: '1,234.50' });
  await press('Continue');
  await read('SGD 1,234.50', dialog());
  await look('question');
  // A refusal with words of its own, which the customer has to see as they are.
  bank.trouble(hold, new Refusal('INSUFFICIENT_FUNDS', 'There is less in it now.'));
  await press('Lock it');
  await read('There is less in it now.');
  await look('refused');
  await press('Close');
  await press('Continue');
  await button('Lock it').dblclick();
  await title('Your money is locked').waitFor();
  await read('Locked in this account');
  await page.setViewportSize({ width: 320, height: 700 });
  await look('locked');
  expect(savings.held?.toFixed(2)).toBe('1234.50');
  // The refused request and the one that succeeded; the second click of the double click sends
  // nothing.
  expect(sent(hold)).toBe(2);
  await pressPhoneBack();
  await homeSheet().waitFor();

  await takeWay('Cards and accounts');
  await tap(lastRow(/^Savings Account/));
  await read('SGD 30,005.50');
  await look('the account afterwards');
  await tap(lastRow('Lock money'));
  await press('Get started');
  await read('You can lock up to SGD 30,005.50');
  await fill({ Amount: '5.5' });
  await press('Continue');
  // Asked at this point, so that the refusal caused next is not among what is looked at.
  expect(unexpected(/REFUSED/)).toEqual([]);
  // What was locked just now is missing for the second request.
  refuseRepeat('moneyLock/updateHoldingAmount', 'INSUFFICIENT_FUNDS');
  await press('Lock it');
  // A refused repeat doesn't tell whether the first request was carried out, so he is sent to his
  // accounts. They show 1,240.00 afterwards: the 5.50 was locked once.
  await read('Look at your accounts first', dialog().last());
  await look('nobody knows');
  await tap(dialog().last().getByRole('button').last());
  await press('Get started');
  await read('SGD 1,240.00 locked');
  await look('accounts afterwards');
});

it('tells whoever has no such account, and whoever the bank does not answer', async () => {
  await start({ market: 'SG', customer: 'demo-cards' });
  await open('?link=LUMORA_MONEYLOCK');
  await press('Get started');
  await title('None of your accounts can be locked').waitFor();
  await look('no account');
  await press('Close');
  // Caused only after the first answer, so the same button leads to two different messages: no
  // account that fits, and no answer at all.
  bank.trouble('moneyLock/getHoldingAccounts', 'unheard');
  await press('Get started');
  await title("We can't show your accounts right now").waitFor();
  await press('Close');
  await press('Back');
  await homeSheet().waitFor();
});

// Two texts on one page: the first is the market's own, the second the same that the first test
// reads in another market.
it("speaks the market's words, and the app's own for all that it has none for", async () => {
  await start({ market: 'MY', customer: 'demo' });
  await open('?link=LUMORA_MONEYLOCK');
  await read('please come to a branch with your MyKad');
  await read('Keep your savings out of reach');
  await look('in another market');
  await press('Get started');
  await read('In which account do you want to lock money?');
});
