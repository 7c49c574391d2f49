/** What a customer could pay later, and the plans by which he does, in design-system pages. */
import { expect, it } from 'vitest';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  look,
  lookAtBothSizes,
  open,
  page,
  press,
  pressPhoneBack,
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
 * Asked anew at each call, so the length taken before a booking can be compared with the list
 * after it.
 */
const plans = () => bank.customer().books.plans;
/**
 * Ticks the box on the review and sends nothing: Confirm has to be pressed afterwards. Tapping a
 * second time would take the tick away again.
 */
const accept = () => tap(page.getByRole('checkbox', { name: /^I have read my agreement/ }));

it('converts purchases of one kind, once', async () => {
  await start({ market: 'RU', signedOn: true });
  await open();
  await takeWay('Ways to pay later');
  await read('No interest at these shops');
  await lookAtBothSizes('offers');
  await tapRow(/^No interest at these shops/);
  await read('Summit Sports');
  await look('shops');
  await press('Close');
  await tapRow(/^Card/);
  await look('cards');
  // The card is changed and changed back, because the purchases that follow are those of the
  // Platinum Card.
  await answer(/^Cashback Card/);
  await read(/^Cashback Card/);
  await tapRow(/^Card/);
  await answer(/^Platinum Card/);

  await tapRow(/^Pay purchases in instalments/);
  await tap(row(/^Trattoria Sole/));
  // The furthest a choice can go is one kind: after the restaurant the sports shop is locked, and
  // the grocer still fits.
  expect(await row(/^Summit Sports/).isDisabled()).toBe(true);
  await tap(row(/^Corner Grocer/));
  await read('RUB 4 925,90 in total');
  await lookAtBothSizes('purchases');
  await press('See the plans');
  await page.getByRole('radio', { name: /^12 months/ }).check();
  await lookAtBothSizes('plans');
  await press('What the figures mean');
  await read(/^The interest is what you pay/);
  await lookAtBothSizes('what the figures mean');
  await page.keyboard.press('Escape');
  // Escape starts the closing, and the text may stay for a moment. Waiting until it is gone keeps
  // the next tap from landing on the sheet instead of the row.
  await page.getByText(/^The interest is what you pay/).waitFor({ state: 'detached' });
  await tapRow('Repayment schedule');
  await look('schedule');
  await press('Done');
  await press('Continue');
  await title('Review your plan').waitFor();
  // Disabled until the box is ticked. Reading the agreement in its dialog does not tick it.
  expect(await button('Confirm').isDisabled()).toBe(true);
  await tapRow('Your agreement');
  await dialog().getByRole('button', { name: 'Close' }).click();
  await accept();
  await lookAtBothSizes('review');

  const before = plans().length;
  // The refusal carries the code for a limit that is exceeded, and the page puts it in terms of
  // the fee. After it the tick is still set, so Confirm works without accepting again.
  bank.trouble('EPP/eppLoanBooking', new Refusal('OVER_LIMIT', ''));
  await press('Confirm');
  await giveCodeByMessage();
  await read("The fee is more than your card's limit allows.");
  await look('refused');
  await press('Close');
  await button('Confirm').dblclick();
  await giveCodeByMessage();
  await title('Your plan is booked').waitFor();
  await lookAtBothSizes('booked');
  // The refused booking and one from the double click. A third would mean that the second click
  // went through.
  expect(sent('EPP/eppLoanBooking')).toBe(2);
  expect(plans().slice(before)).toMatchObject([{ months: 12, description: 'Trattoria Sole and 1 more' }]);
  await press('See your instalments');
  await read('Trattoria Sole and 1 more');
  await press('Back');
  // The phone's own way back leads from the dashboard to the start and not into the finished
  // booking.
  await pressPhoneBack();
  await read('Welcome back,');
  expect(unexpected(/OVER_LIMIT/)).toEqual([]);
});

it('converts a part of the statement, and says where to look when the answer is lost', async () => {
  await start({ market: 'RU', signedOn: true });
  await open('?link=LUMORA_PAYLATER_DASHBOARD');
  await title('Ways to pay later').waitFor();
  // Who comes from a payment to a card goes on with that one.
  const { id } = bank.customer().books.accounts('card')[1]!;
  // The link comes into a page that is already open, and the card that it names replaces the one
  // shown. The id is written into the text because the page cannot see the variables of the test.
  await page.evaluate(`openDeeplink('LVQSTATEMENT', { payload: { cardId: '${id}' } })`);
  await read(/^Cashback Card/);
  await open('?link=LUMORA_PAYLATER_DASHBOARD');
  await tapRow(/^Pay your statement in instalments/);
  await field('Amount to convert').waitFor();
  await look('statement');
  // An amount under the minimum locks the way to the plans. The button stays visible here, where
  // the other screens take the plans away.
  await fill({ 'Amount to convert': '900' });
  expect(await button('See the plans').isDisabled()).toBe(true);
  await look('too little');
  // Read as one thousand two hundred and thirty-four, and shown without decimals and with a
  // no-break space.
  await fill({ 'Amount to convert': '1.234,00' });
  expect(await field('Amount to convert').inputValue()).toBe('1\u00a0234');
  await press('See the plans');
  await page.getByRole('radio', { name: /^3 months/ }).check();
  await press('Continue');
  await accept();
  // The answer is lost, but the plan over 3 months is in the books at the end. So the customer is
  // told where to look, and closing the message leads to the dashboard rather than back to
  // Confirm.
  bank.trouble('EPP/eppLoanBooking', 'lost');
  await press('Confirm');
  await giveCodeByMessage();
  await read('Look at your instalments first');
  await look('a lost answer');
  await tap(dialog().last().getByRole('button').last());
  await title('Ways to pay later').waitFor();
  expect(plans().at(-1)).toMatchObject({ months: 3, description: 'Card statement' });
  expect(unexpected(/no answer|ERR_/)).toEqual([]);
});

it('explains first what a plan is, and takes no purchases that come to too little', async () => {
  await start({ market: 'HK', signedOn: true });
  await open('?link=LVQMULTIEPP');
  await read('Spread what you have bought');
  await look('introduction');
  await press('Get started');
  await tapRow(/^Paper Lantern Books/);
  await read(/Please choose purchases for at least HKD\s1,000.00/);
  await look('too few purchases');
  expect(await button('See the plans').isDisabled()).toBe(true);
  // The grocer is added to the bookshop, and together they reach the minimum of 1,000.00.
  await tapRow(/^Corner Grocer/);
  await press('See the plans');
  // The details of a plan are there without a tap on one, so the page has chosen it beforehand.
  await read('You pay interest only on what you still owe');
  await look('longest plan');
  // After loading anew the page opens on the dashboard, not in the middle of the choice. The
  // introduction comes again although it was passed before.
  await page.reload();
  await title('Ways to pay later').waitFor();
  await tapRow(/^Pay purchases in instalments/);
  await read('Spread what you have bought');
  // Leaving the introduction by Back does not count as having read it, so it is there again the
  // next time.
  await press('Back');
  await title('Ways to pay later').waitFor();
  await tapRow(/^Pay purchases in instalments/);
  await press('Get started');
  await tapRow(/^Oakline Furniture/);
  await press('See the plans');
  // Goes on with the plan that is already chosen. The review then has a row for the terms of the
  // shop's offer.
  await press('Continue');
  await tapRow("Terms of the shop's offer");
  await look('terms of an offer');
});

it('takes a pending purchase without an agreement, and then the statement', async () => {
  await start({ market: 'SG', signedOn: true });
  await open('?link=LVQMULTIEPP');
  await press('Pending');
  await tapRow(/^Tallow Lane/);
  await look('pending');
  await press('See the plans');
  await page.getByRole('radio', { name: /^6 months/ }).check();
  await press('Continue');
  // There is no box to tick and no code to give for a pending purchase in this market: Confirm
  // leads straight to the booked plan.
  await press('Confirm');
  await read(/Your plan begins today/);
  // The booked page leads on to the statement. From its plans, Back goes to the amount first, and
  // then out to the start page.
  await tapRow(/^Pay your statement in instalments/);
  await press('See the plans');
  await title('Choose your plan').waitFor();
  await press('Back');
  await field('Amount to convert').waitFor();
  await press('Back');
  await title('Robin Sample').waitFor();
});

it('hands purchases over to the screens where the market wants it', async () => {
  await start({ market: 'AE', signedOn: true });
  await open('?link=LUMORA_PAYLATER_DASHBOARD');
  // In this market the row opens the other screens, which have their own title. Back has to find
  // the way to the dashboard again.
  await tapRow(/^Pay purchases in instalments/);
  await title('Pay in instalments').waitFor();
  await press('Back');
  await title('Ways to pay later').waitFor();
});

it('leads to what was bought with Pay Later', async () => {
  await start({ market: 'RU', customer: 'demo-later' });
  await open('?link=LUMORA_PAYLATER_DASHBOARD');
  await read('What you have bought with Pay Later');
  await look('pay later');
  await tapRow(/^What you have bought with Pay Later/);
  await title('Pay Later').waitFor();
  await open('?link=LUMORA_INSTALMENTS');
  // A purchase with Pay Later stands among the other instalments, with one of its three already
  // paid.
  await tapRow(/^Summit Sports/);
  await read('1 of 3');
  await look('its instalments');
});
