/** A better rate on savings, for those who do more with the bank. */
import { expect, it } from 'vitest';
import { addMonths, monthOf, showDay, today } from '#base/days';
import { takeOut } from '#stand-ins/bank/books/policies';
import { boostedAccount } from '#stand-ins/bank/books/savings-booster';
import { marketNamed } from '#stand-ins/bank/markets';
import {
  bank,
  button,
  complaints,
  dialog,
  homeSheet,
  lookAtBothSizes,
  open,
  page,
  press,
  pressPhoneBack,
  read,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

it('shows what savings earn, and what there is to do for more', async () => {
  await start({ market: 'SG', customer: 'demo' });
  const customer = bank.customer();
  await open();
  await takeWay('Savings booster');
  await read(/Current interest rate/);
  await lookAtBothSizes('booster');
  // A function, because the rate is read again after the insurance. Only visible elements count,
  // as the page may hold hidden ones of the same class.
  const rate = () => page.locator('.rate strong').filter({ visible: true }).first().textContent();
  expect(await rate()).toBe('1.70%');
  await button('Close').first().click();
  // Waits until no Close button is left, so that the taps below meet the page itself.
  await expect.poll(() => button('Close').count()).toBe(0);

  await tapRow(/^Card spending/);
  await read(/Pending payments count/, dialog());
  await lookAtBothSizes('activity');
  await press('More questions');
  await title('How Surgelle works').waitFor();
  await lookAtBothSizes('questions');
  // Two steps back, one from the questions and one from the activity they were opened from.
  await pressPhoneBack();
  await pressPhoneBack();

  // Counted from today, so the test holds in any month: in May it looks for March.
  const month = showDay(addMonths(monthOf(today()), -2), 'MMM YYYY');
  await tap(page.getByRole('button', { name: month, exact: true }));
  await read('2.25%');
  await read('Incomplete');
  await press('Details of this month');
  await lookAtBothSizes('month');
  await pressPhoneBack();
  await lookAtBothSizes('history');

  await tapRow('See what we can insure');
  await title('Insurance').waitFor();
  const account = boostedAccount(customer, marketNamed('SG'));
  // Stops with a clear message, and tells the compiler that there is an account from here on.
  if (!account) throw new Error('He has no savings');
  takeOut(
    customer,
    {
      productCode: 'HOME',
      productName: 'Home cover',
      insurer: 'Fairwater Insurance',
      insuredPersons: [customer.name],
      currency: 'SGD',
      frequency: 'yearly',
      startsOn: today(),
      endsOn: addMonths(today(), 12),
      sumAssured: customer.books.balance(account),
      premium: customer.books.balance(account).div(1000).round(2),
    },
    account,
  );
  await press('Back');
  await read(/Current interest rate/);
  // The insurance adds 0.40% to the 1.70% from the beginning. Polled, since the page may show the
  // old rate until the new one arrives.
  await expect.poll(rate).toBe('2.10%');
  await tapRow(/^Insurance/);
  await read('You have unlocked this rate.');
  await lookAtBothSizes('insured');
  await pressPhoneBack();
  await press('Back');
  await homeSheet().waitFor();
  expect(complaints).toEqual([]);
});

it('shows month by month what it has brought', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  // Set before the way into the page, so its first request goes unheard and "Try again" gets the
  // real answer.
  bank.trouble('hysa/interestHistory', 'unheard');
  await takeWay('Interest on my savings');
  await title("We can't show your interest right now").waitFor();
  await lookAtBothSizes('unavailable');
  await press('Try again');
  await title('Interest history').waitFor();
  await lookAtBothSizes('months');
  await tapRow(/^Interest earned/);
  await press('Done');
  await tapRow(/Unlocked by activities 2\.25%/);
  await read('INCOMPLETE');
  await lookAtBothSizes('one month');
  await press('Back');
  // The booster opens on top of the history, so one step back leads to the history again and a
  // second one home.
  await press('Unlock a better rate');
  await read(/Current interest rate/);
  await press('Back');
  await title('Interest history').waitFor();
  await press('Back');
  await homeSheet().waitFor();
  // The trouble with the interest was caused on purpose; the pattern names it, and nothing else
  // may have gone wrong.
  expect(unexpected(/hysa/)).toEqual([]);
});

it('tells who has no savings account', async () => {
  await start({ market: 'SG', customer: 'demo-cards' });
  await open();
  await takeWay('Savings booster');
  await read(/You have none in use/);
  await lookAtBothSizes('no account');
  await press('Back');
  await homeSheet().waitFor();
});

it('has a bonus for those who are new to the account, and for the best customers', async () => {
  await start({ market: 'SG', customer: 'demo-private' });
  const { books } = bank.customer('demo-private');
  // Opened before the app is, so the savings are new when the booster first asks for them.
  books.openAccount({ kind: 'savings', name: 'High Yield Savings', currency: 'SGD' });
  await open();
  await takeWay('Savings booster');
  // 2.40% for everybody who has it, 0.90% and 0.75% by what he does, and these two.
  await read('5.35%');
  // The two bonuses complete the sum: 2.40, 0.90, 0.75, 0.80 and 0.50 make the 5.35 read above.
  await read('Welcome bonus +0.80%');
  await read('Bonus rate this month +0.50%');
  await read('Your first interest comes when this month is over');
  await lookAtBothSizes('new saver');
  expect(complaints).toEqual([]);
});
