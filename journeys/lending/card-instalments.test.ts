/** Card purchases and statements that are paid in instalments. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  homeSheet,
  look,
  open,
  openScreen,
  option,
  page,
  press,
  read,
  requests,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * A name given as text matches a part of the label, so the shop alone finds its row. Playwright
 * refuses to act on a locator with several matches, hence the first one where a shop is listed
 * twice.
 */
const purchase = (name: RegExp | string) => page.getByRole('checkbox', { name }).first();
/**
 * A function, so that the books are asked at the time of the call and bookings made since then are
 * seen.
 */
const plans = () => bank.customer().books.plans;
const openPlan = (months: number) => tapRow(`${months} months`);

/**
 * Goes from the review page to the end of the agreement and stops before the code, so
 * giveCodeByMessage has to follow where the booking goes ahead. Confirm stands on the page and in
 * the dialog: the first is pressed, the second answered, and that one stays disabled until the
 * sentence about reading the agreement has been tapped.
 */
async function accept(): Promise<void> {
  await press('Confirm');
  await title('Do you accept the agreement?').waitFor();
  await tap(dialog().getByText(/^I have read my agreement/));
  await answer('Confirm');
}

it('converts purchases of one kind once, and then more of them', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Pay in instalments');
  await purchase('Trattoria Sole').check();
  // The first tick settles the kind: the sports shop is locked while the grocer can still join.
  // Its turn comes further down, in a plan of its own.
  expect(await purchase('Summit Sports').isDisabled()).toBe(true);
  await purchase('Corner Grocer').check();
  await read('RUB 4 925,90');
  await read('a month');
  await look('purchases');
  await press('See the plans');

  await title('Choose your plan').waitFor();
  // Has to be set before the plan is opened, because opening it asks for the rate. One call fails,
  // so Try again gets the 14,4%. Without a rate the button to go on is absent, not just disabled.
  bank.trouble('EPP/effectiveInterestRate', 'fault');
  await openPlan(12);
  await read("We can't show the interest rate now.");
  expect(await button('Continue').count()).toBe(0);
  await press('Try again');
  await read('14,4% a year');
  await look('plans');
  await press('Continue');

  await title('Review your plan').waitFor();
  await press('Repayment schedule');
  await read('12 of 12');
  await look('schedule');
  await press('Close');
  await look('review');
  await press('Confirm');
  await title('Do you accept the agreement?').waitFor();
  expect(await option('Confirm').isDisabled()).toBe(true);
  await look('agreement');
  await press('Close');
  // Set after the dialog was opened and closed once, so it strikes when the agreement is accepted.
  // The same steps then run a second time and succeed.
  bank.trouble('EPP/userAgreement', 'fault');
  await accept();
  await read('Your agreement did not reach us');
  // The customer may have plans already. Cutting the list at this length leaves the ones that this
  // test books.
  const before = plans().length;
  await accept();
  await giveCodeByMessage();
  await title('Your plan is booked').waitFor();
  await read('Borrow on your card');
  await look('booked');
  // The agreement was accepted twice but one booking went out: the try whose agreement was not
  // stored stopped before it.
  expect(sent('EPP/eppLoanBooking')).toBe(1);
  // Two purchases make one plan, named after the first with the rest counted, so Trattoria Sole
  // with Corner Grocer gives "and 1 more".
  expect(plans().slice(before)).toMatchObject([{ months: 12, description: 'Trattoria Sole and 1 more' }]);

  await press('Convert more purchases');
  await purchase('Summit Sports').check();
  // The search is limited to the peek window, so the same words elsewhere on the page do not
  // count.
  await read('a month', page.locator('zorv-peek-window'));
  await look('more purchases');
  await press('See the plans');
  await openPlan(6);
  await press('Continue');
  await accept();
  await giveCodeByMessage();
  await read('Your plan is booked');
  // The empty object accepts whatever the first plan holds, but the lengths of the arrays must
  // agree, so exactly two plans have been added.
  expect(plans().slice(before)).toMatchObject([{}, { months: 6, description: 'Summit Sports' }]);
  // Going back from a booked plan leads to the choice of purchases and not to the review. The
  // count of two bookings afterwards shows that the way back sent nothing again.
  await page.goBack();
  await title('Pay in instalments').waitFor();
  expect(sent('EPP/eppLoanBooking')).toBe(2);
  await press('Back');
  await read('Platinum Card');
  expect(unexpected(/status of 500|AGREEMENT_NOT_STORED/)).toEqual([]);
});

it('converts a part of the statement, and says where to look when the answer is lost', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Pay in instalments');
  // A locator is looked up anew at each use, so this one still works after leaving the page and
  // after the first part of the statement has been booked.
  const statement = page.getByRole('button', { name: /^Pay your statement/ });
  await tap(statement);
  await read('24 months');
  await press('Back');
  await tap(statement);
  // Joined to one text, because on an array toContain would ask for an entry that equals the word,
  // where a part of an entry is enough here.
  expect(requests.join()).toContain('customerEventTriggering');
  await openPlan(24);
  await read('% a year');
  await look('statement');
  // 900 lies under the minimum of 1 000,00, and then the plans disappear, so there is none to
  // open.
  await fill({ 'Amount to convert': '900' });
  await read('Choose an amount between RUB 1 000,00');
  expect(await page.getByRole('button', { name: /months/ }).count()).toBe(0);
  await look('too little');
  // The dot groups thousands and the comma starts the decimals. The fraction is dropped and the
  // group is set off by a no-break space, so 1.234,50 becomes 1 234, and that is what gets booked.
  await fill({ 'Amount to convert': '1.234,50' });
  await press('Calculate');
  expect(await field('Amount to convert').inputValue()).toBe('1\u00a0234');
  await openPlan(3);
  await press('Continue');
  await read('RUB 1 234,00');
  await look('statement review');
  await accept();
  await giveCodeByMessage();
  await title('Your plan is booked').waitFor();
  await read(/^Of your latest statement/);
  await look('statement booked');
  expect(plans().at(-1)).toMatchObject({ months: 3, description: 'Card statement' });
  expect(plans().at(-1)?.amount.toFixed()).toBe('1234');

  // What is left of it can be converted, too.
  await tap(statement);
  await openPlan(6);
  await press('Continue');
  // What gets lost is the answer, not the booking: the plan over 6 months is in the books
  // afterwards. That is why the customer is sent to his plans and not asked to try again.
  bank.trouble('EPP/eppLoanBooking', 'lost');
  await accept();
  await giveCodeByMessage();
  await read("Look at your card's instalment plans first");
  await look('a lost answer');
  await press('OK');
  await read('Platinum Card');
  await read('You have turned this statement into monthly instalments.');
  await tapRow('See the instalments');
  await title('Repayment schedule').waitFor();
  await answer('Close');
  // The first plan took 1 234 and the second the rest, so nothing of this statement is left to
  // offer.
  expect(await page.getByRole('button', { name: /^Pay in instalments/ }).count()).toBe(0);
  expect(plans().at(-1)).toMatchObject({ months: 6, description: 'Card statement' });
  // One booking for each of the two plans: the lost one was not sent a second time.
  expect(sent('EPP/eppLoanBooking')).toBe(2);
  // The card is named in the link on purpose. Its statement has been converted, and naming it
  // brings the message instead of a switch to another card.
  const [card] = bank.customer().books.accounts('card');
  await openScreen(`epp/eppbooking_150?cardId=${card?.id ?? ''}`);
  await read("This statement can't be converted");
  await openScreen('epp/eppbookinga_400');
  await title('Pay in instalments').waitFor();
  // Who names no card gets the one whose statement can be.
  await openScreen('epp/eppbooking_150');
  await read(/Cashback Card.*statement of/);
  await openScreen('epp/eppbookinga_500');
  await read('Platinum Card');
});

it('takes a purchase before the shop has settled it, without an agreement', async () => {
  await start({ market: 'SG', signedOn: true });
  await open();
  await takeWay('Pay in instalments');
  await tap(page.getByRole('radio', { name: 'Pending' }));
  await look('pending');
  await tapRow(/^Tallow Lane/);
  await openPlan(6);
  await press('Continue');
  await read('Processing fee');
  // The refusal uses up the first booking. The customer stays on the review, where Confirm can be
  // pressed again.
  bank.trouble('EPP/eppLoanBooking', 'refusal');
  await press('Confirm');
  await read('Nothing was booked.');
  await look('refused');
  // One for the balances, one for the statement: what is left of that is unknown then.
  bank.trouble('payments/refreshProfile', 'fault');
  bank.trouble('payments/refreshProfile', 'fault');
  // The second click must not book again: the count of two below is the refused try and this one.
  await button('Confirm').dblclick();
  await read('The shop has not settled its payment yet');
  await look('pending booked');
  // With the statement not refreshed, its remaining amount is left out rather than shown from old
  // figures. The booking itself still counts as done.
  expect(await page.getByText(/^Of your latest statement/).count()).toBe(0);
  expect(sent('EPP/eppLoanBooking')).toBe(2);
  await press('Done');
  await read('Pay in instalments');
});

it("keeps the phone's dashboard away until the customer has read that the answer is lost", async () => {
  await start({ market: 'SG', signedOn: true });
  await open();
  await takeWay('Pay in instalments');
  await tap(page.getByRole('radio', { name: 'Pending' }));
  await tapRow(/^Tallow Lane/);
  await openPlan(6);
  await press('Continue');
  bank.trouble('EPP/eppLoanBooking', 'lost');
  await press('Confirm');
  await read("Look at your card's instalment plans first");
  await press('OK');
  // The home sheet is waited for after OK, so the message has been answered before the dashboard
  // comes back.
  await homeSheet().waitFor();
});

it('opens the longest plan where the market wants it, and none for too little', async () => {
  await start({ market: 'HK', signedOn: true });
  await open();
  await takeWay('Pay in instalments');
  await purchase('Paper Lantern Books').check();
  await read(/Choose purchases for at least HKD\s1,000.00/);
  expect(await button('See the plans').isDisabled()).toBe(true);
  await look('too few purchases');
  // One tick takes the purchases that can share a plan. Together the three pass the minimum that
  // the single one missed.
  await tap(field('Select all that fit together'));
  await read('3 purchases');
  await press('See the plans');
  // No plan has been tapped yet, so a button to go on means that one is already open.
  await button('Continue').waitFor();
  await look('the longest plan');
  await openPlan(6);
  await press('Continue');
  await title('Review your plan').waitFor();
  await press('Back');
  // Coming back from the review keeps the choice: the plan over 6 months is the open one, not the
  // longest that was open at first.
  await page.getByRole('button', { name: '6 months', expanded: true }).waitFor();
});
