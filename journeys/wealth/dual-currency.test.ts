/** A customer places money, and gets it back in one of two currencies. */
import Big from 'big.js';
import { expect, it } from 'vitest';
import { runningDeals } from '#stand-ins/bank/books/dual-currency';
import { assess, careQuestions } from '#stand-ins/bank/books/investor-status';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  bank,
  button,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  lookAtBothSizes,
  open,
  page,
  pick,
  press,
  read,
  say,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * The same route is used to cause trouble and to count what was sent, so both speak of one
 * request.
 */
const confirm = 'premiumDeposits/confirm';
const place = 'Place the deposit';

/** On a sheet with a button for what is ticked. */
async function choose(list: RegExp, entry: string | RegExp): Promise<void> {
  await pick(list, entry);
  await press('Apply');
}

/**
 * Taps each box, so it's meant for a fresh page: one already ticked would be cleared. The list of
 * boxes is taken at once without waiting, which is why callers first wait for the title.
 */
async function declareAll(): Promise<void> {
  for (const box of await page.getByRole('checkbox').all()) await tap(box);
}

// Follows one deposit from the form to the accounts. A refusal and a double click lie on the way,
// and still the money may leave the savings only once.
it('places a deposit at an offered rate, once, and finds it among what he has', async () => {
  await start({ market: 'SG', customer: 'demo' });
  const { books } = bank.customer();
  const savings = books.accounts('savings')[0]!;
  // Kept before anything is placed, to be compared with the balance at the end.
  const before = books.balance(savings);
  await open();
  await takeWay('Bellquay deposits');
  await read('More interest, in one of two currencies');
  await lookAtBothSizes('landing');
  await tapRow(/^Set up a Bellquay/);
  await title('Set up a Bellquay').waitFor();
  await lookAtBothSizes('empty form');
  await choose(/^Paid from/, /^Savings Account/);
  await fill({ Amount: '999' });
  // Leaving the field brings the check of the amount: 999 is one below the least that is allowed.
  await page.keyboard.press('Tab');
  await read('SGD 1,000.00 or more');
  await fill({ Amount: '1,234.50' });
  await tapRow(/^Other currency/);
  await read('Japanese yen');
  await lookAtBothSizes('currencies');
  await tapRow(/^US dollar/);
  await read('1 SGD = 0.74627 USD');
  await choose(/^How long/, '2 weeks');
  // Everything but the rate is filled in, and without a chosen offer he can't go on.
  expect(await button('Continue').isDisabled()).toBe(true);
  await tapRow(/^Interest and strike price/);
  await lookAtBothSizes('offers');
  await tapRow(/^5\.04% a year/);
  await press('Apply');
  await lookAtBothSizes('form');
  await press('Continue');

  await title('Check and confirm').waitFor();
  // Looks only at the minute, so it holds whatever the seconds have come to.
  await read(/These rates hold for another 1:/);
  expect(await button(place).isDisabled()).toBe(true);
  await lookAtBothSizes('review');
  await declareAll();
  // The bank refuses once, although the savings suffice. After "Close" he is back at the check
  // with his declarations still ticked, so the button can be pressed again directly.
  bank.trouble(confirm, new Refusal('INSUFFICIENT_FUNDS', ''));
  await press(place);
  await giveCodeByMessage();
  await title('Your deposit was not placed').waitFor();
  await lookAtBothSizes('refused');
  await press('Close');
  await button(place).dblclick();
  // The code given for the refused attempt doesn't serve for the next one.
  await giveCodeByMessage();
  await title('Your Bellquay is set up').waitFor();
  await press('Show the details');
  // One percent above the rate seen in the form: 0.74627 × 1.01 = 0.75373.
  await read('0.75373');
  await lookAtBothSizes('result');
  expect(sent(confirm)).toBe(2);
  // The amount is gone exactly once, so neither the refused attempt nor the second click took
  // money. Two decimals are asked for, as the number alone would read 1234.5.
  expect(before.minus(books.balance(savings)).toFixed(2)).toBe('1234.50');
  // Whatever follows the first deal is collected and must be empty, so there is exactly one.
  const [deal, ...others] = runningDeals(books);
  expect([deal?.tenor, deal?.alternate, others]).toEqual(['WEEK_2', 'USD', []]);

  await press('See your Bellquays');
  await tapRow(/^SGD 1,234\.50/);
  await read('4 of 6, raised');
  await lookAtBothSizes('deposit');
  await press('Back');
  await tap(page.getByRole('switch', { name: 'Only those due soon' }));
  // A deposit of two weeks that has just been placed doesn't count as due soon.
  await read('None of your deposits is like this.');
  await lookAtBothSizes('none');
  await say('Which deposits', 'Past');
  await press('Show more');
  await lookAtBothSizes('past');
  await press('Filter and sort');
  await pick(/^Paid back in/, 'The other one');
  await lookAtBothSizes('filter');
  await press('Show');
  await press('Clear the filter');
  await press('Back');
  await press('Done');
  await takeWay('Cards and accounts');
  await tapRow(/^Bellquay Deposit/);
  await read('Latest transactions');
  await lookAtBothSizes('among the accounts');
  expect(unexpected(/INSUFFICIENT_FUNDS/)).toEqual([]);
});

it('says why he wants so much, takes new rates when his have run out, and goes by a strike of his own', async () => {
  await start({ market: 'HK', customer: 'demo' });
  const { books } = bank.customer();
  const [savings] = books.accounts('savings');
  // Gives him enough for the 800,000 below, which is then so large a part of his money that the
  // bank asks about it.
  books.post({ from: 'Kim Harper', to: savings!, amount: new Big(900_000), description: 'Sale of a flat' });
  // Finds for each question the place of the first answer that counts towards special care.
  // Assessed with these, he gets the advice to take his time before each order.
  const answers = careQuestions.investment.map((one) => [
    one.id,
    one.answers.findIndex(({ counts }) => counts),
  ]);
  assess(bank.customer(), 'investment', Object.fromEntries(answers));
  // Has to come before the app opens, so that the page's timers run on a clock that the test can
  // move.
  await page.clock.install();
  await open();
  await takeWay('Set up a Bellquay');
  await title('Take your time with this order').waitFor();
  await lookAtBothSizes('care');
  await press('Go on with my order');
  await title('Set up a Bellquay').waitFor();
  await choose(/^Paid from/, /^Savings Account/);
  await fill({ Amount: '800,000' });
  await pick(/^Other currency/, /^US dollar/);
  await say('How you choose your rate', 'By my own strike price');
  await fill({ 'Distance in percent': '3' });
  // Moving to another field ends the entry of the distance, so that the form judges the 3 percent.
  await field('Strike price').focus();
  await lookAtBothSizes('too far');
  // What the bank offers for a week, it doesn't for three months.
  await fill({ 'Interest a year': '6' });
  await choose(/^How long/, '3 months');
  // The 6 percent lie outside what three months can bring, so the range is shown and he can't go
  // on.
  await read('From 2.76 to 4.64');
  expect(await button('Continue').isDisabled()).toBe(true);
  await choose(/^How long/, '1 week');
  // Distance and interest hang together: a new distance replaces the 6 asked for before, and the
  // interest becomes 5.13%.
  await fill({ 'Distance in percent': '1.25' });
  await read('5.13%');
  await lookAtBothSizes('own strike');
  await press('Continue');

  await title('Much of your money in one place').waitFor();
  await lookAtBothSizes('concentration');
  await press('Go on all the same');
  await lookAtBothSizes('agreement');
  await press('Agree');
  await title('Why do you want it all the same?').waitFor();
  // Having agreed isn't enough, he must give a reason as well.
  expect(await button('Proceed').isDisabled()).toBe(true);
  await pick(/^Your reason/, 'I can use both currencies');
  await press('Select');
  await lookAtBothSizes('reason');
  await press('Proceed');
  await title('Check and confirm').waitFor();
  await declareAll();
  // Moves the page's clock by 91 seconds without waiting for them, which is longer than the rates
  // hold.
  await page.clock.runFor(91_000);
  await title('These rates have run out').waitFor();
  await lookAtBothSizes('expired');
  await press('See the new rates');
  await title('Set up a Bellquay').waitFor();
  // Only the rates are lost. What he entered is still in the form.
  expect(await field('Amount').inputValue()).toBe('800,000');
  await lookAtBothSizes('form again');
  // A tenth of the former amount, so the questions about too much in one place don't come, and the
  // next screen is the check.
  await fill({ Amount: '80,000', 'Strike price': '0.129' });
  await press('Continue');
  await title('Check and confirm').waitFor();
  // The declarations belonged to the check that ran out and have to be made again.
  await declareAll();
  // The deposit is placed but the answer is lost, so he is sent to look at his accounts. The books
  // below hold one deal.
  bank.trouble(confirm, 'lost');
  await press(place);
  await giveCodeByMessage();
  await read(/your accounts/);
  // Takes the last button of the topmost dialog, whatever its words are.
  await tap(dialog().last().getByRole('button').last());
  await title('Bellquay').waitFor();
  expect(runningDeals(books)).toHaveLength(1);

  await tapRow(/^Set up a Bellquay/);
  // The advice comes with each new order, also after one that he has finished.
  await press('Go on with my order');
  await choose(/^Paid from/, /^Savings Account/);
  await fill({ Amount: '2,000' });
  await press('Back');
  await press('Leave');
  await title('Your wealth over time').waitFor();
  expect(unexpected(/no answer|confirm/)).toEqual([]);
});

it('sends whoever lacks something to where he gets it', async () => {
  await start({ market: 'SG', customer: 'demo-wealth' });
  const { books } = bank.customer('demo-wealth');
  const [own, joint] = books.relationships;
  // The joint relationship needs an account of its own to be paid from.
  books.openAccount({ kind: 'savings', name: 'Joint Savings', currency: 'SGD', relationship: joint });
  await open();
  await takeWay('Bellquay deposits');
  await tapRow(/^For whom/);
  await tapRow(/and partner/);
  await lookAtBothSizes('relationships');
  await press('Select');
  await tapRow(/^Set up a Bellquay/);
  await read(/^Together, you have not told us/);
  await lookAtBothSizes('joint');
  await press('Close');

  // Changed while the app is open, so the next way in must ask the bank anew and not rely on what
  // it knew.
  own.riskProfile = undefined;
  await takeWay('Set up a Bellquay');
  await read(/^Bellquay is for investors who know/);
  await lookAtBothSizes('hindered');
  own.riskProfile = { rating: 5, expiresOn: '2099-01-01' };
  await press('I have done it');
  await title('Set up a Bellquay').waitFor();
  await choose(/^Paid from/, /^US Dollar Account/);
  await fill({ Amount: '2000' });
  await press('Back');
  await title('Leave this deposit?').waitFor();
  await lookAtBothSizes('leave');
  await press('Leave');

  await takeWay('Questions about Bellquay');
  await lookAtBothSizes('information');
  await tapRow('Promotions');
  await title('You are leaving the app').waitFor();
  await lookAtBothSizes('leaving');
  // Going back leaves the questions open, and he can read on where he was.
  await press('Go back');
  await tapRow('Questions and answers');
  await tapRow('Can I lose money?');
  await lookAtBothSizes('questions');
  expect(unexpected()).toEqual([]);
});
