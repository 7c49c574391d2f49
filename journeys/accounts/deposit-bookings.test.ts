/** Money that is put away for a fixed time, on pages. */
import { expect, it } from 'vitest';
import { today } from '#base/days';
import { depositsOf } from '#stand-ins/bank/books/deposits';
import type { Account } from '#stand-ins/bank/books/records';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  dialog,
  fill,
  giveCodeByMessage,
  homeSheet,
  lookAtBothSizes,
  open,
  press,
  page,
  pressPhoneBack,
  read,
  row,
  say,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  turnTo,
  unexpected,
} from '../support/journey';

const book = 'timeDeposit/book';

interface Told {
  readonly controlFlowId?: string;
  readonly offerDetails?: readonly object[];
}

/** From now on, the replies of a service say this in place of what they said. */
const rewrite = (service: string, change: (told: Told) => object) =>
  page.route(`**/timeDeposit/${service}*`, async (route) => {
    // The request still goes to the bank, so what it does and remembers stays real; the reply
    // alone is changed.
    const response = await route.fetch();
    const { rs } = (await response.json()) as { readonly rs: { readonly rsData: Told } };
    // The status and headers of the real reply are kept, as is the rest of rs around rsData. The
    // change therefore gets the old data and returns all of the new.
    await route.fulfill({ response, json: { rs: { ...rs, rsData: change(rs.rsData) } } });
  });

// The deposit is booked, read back from the books and then changed twice from its details. The
// later steps use the same record, so the booking has to succeed before the changes can be
// checked.
it('opens a deposit, and changes what happens to it when it is due', async () => {
  await start({ market: 'SG', customer: 'demo' });
  const { books } = bank.customer();
  await open();
  await takeWay('Open a time deposit');
  await read('A fixed rate for a fixed time');
  await lookAtBothSizes('introduction');
  // Balances that the bank refuses must not stop him: the plan opens all the same.
  bank.trouble('timeDeposit/balances', 'refusal');
  await press('Continue');
  await title('Plan your deposit').waitFor();
  // One cent below the least amount of SGD 1,000.00, to meet the limit as closely as possible.
  await fill({ Amount: '999.99' });
  await read('SGD 1,000.00 or more');
  await fill({ Amount: '20,000' });
  await say('Tenor and interest rate', '3 Months · 2.1%');
  await lookAtBothSizes('plan');
  await press('Continue');
  await title('At maturity').waitFor();
  await say('RENEWAL UPON MATURITY', 'One time only');
  // A deposit that isn't renewed has to be paid out somewhere, so he can't go on until the account
  // is chosen.
  expect(await button('Continue').isDisabled()).toBe(true);
  await tapRow(/^Paid out to/);
  await tapRow(/^Savings Account/);
  await press('Confirm');
  await lookAtBothSizes('at maturity');
  await press('Continue');
  // Interest and deposit go to the same account, which he has to accept before the review.
  await read('Your interest and deposit will be disposed into same account.');
  await lookAtBothSizes('same account');
  await press('Proceed');
  await title('Review and confirm').waitFor();
  // The box has to be ticked first; it is ticked below, after the explanation has been closed.
  expect(await button('Confirm').isDisabled()).toBe(true);
  await tapRow('Transfer by');
  await read(/It earns interest from \d+\s/);
  // The phone's own back key must close the explanation and leave the review standing, as the
  // checkbox is needed next.
  await pressPhoneBack();
  await tap(page.getByRole('checkbox'));
  await lookAtBothSizes('review');
  // The bank's own words are given here, so that the page can be seen to show them and not a
  // general message.
  bank.trouble(book, new Refusal('INSUFFICIENT_FUNDS', 'There is less in it now.'));
  await press('Confirm');
  await giveCodeByMessage();
  await read('There is less in it now.');
  await lookAtBothSizes('refused');
  await press('Close');
  // The review and its tick survive the refusal, so he can confirm again at once, with a new code.
  await button('Confirm').dblclick();
  await giveCodeByMessage();
  await title('Your time deposit is open').waitFor();
  await tapRow('view Summary');
  await read('SGD 20,000.00');
  await lookAtBothSizes('result');
  // One booking refused and one made: the double click must not open a second deposit.
  expect(sent(book)).toBe(2);
  // The newest deposit is last in the list. This record is kept and looked at again after the
  // changes below.
  const deposit = depositsOf(books).at(-1);
  expect(deposit?.term).toMatchObject({
    openedOn: today(),
    rate: '2.1',
    payOutTo: { name: 'Savings Account' },
  });

  await press('Done');
  await title('Time Deposits').waitFor();
  await lookAtBothSizes('deposits');
  await tapRow(/SGD 20,000.00/);
  await read('SGD 20,000.00');
  await lookAtBothSizes('deposit');
  await tapRow(/^Renewal Instructions/);
  await say('RENEWAL UPON MATURITY', 'Renew every time');
  // Renewal needs a tenor as well, so choosing to renew is not enough to save.
  expect(await button('Save').isDisabled()).toBe(true);
  await say('Tenor', '3 Months · 2.1%');
  await lookAtBothSizes('renewal');
  await press('Save');
  // As the legacy pages settle it.
  const [interestTo] = books.accounts('savings');
  // The term is replaced by a copy with one more field, so the rest of it stays as booked.
  if (deposit) deposit.term = { ...deposit.term, interestTo };
  await tapRow(/^Tenor & Interest rate%/);
  await say('Tenor', '12 Months · 2.7%');
  await lookAtBothSizes('tenor');
  await press('Save');
  await read(/^12 Months/);
  // Renewal has removed the account for paying out, while the later change of tenor has left the
  // account for the interest untouched.
  expect(deposit?.term).toMatchObject({ payOutTo: undefined, renewedFor: 'M12', interestTo });
  await press('Back');
  await press('Back');
  await homeSheet().waitFor();
  expect(unexpected(/REFUSED/)).toEqual([]);
});

// The offer decides the currency and which tenor earns its rate. In the end the reply to the
// booking is lost, so the list of deposits and the books have to show what became of it.
it('uses a special offer, and looks at his deposits when nobody knows what has come of it', async () => {
  await start({ market: 'HK', customer: 'demo-wealth' });
  const { books } = bank.customer('demo-wealth');
  await open();
  await takeWay('Open a time deposit');
  await press('Continue');
  await title('For whom is the deposit?').waitFor();
  await lookAtBothSizes('relationships');
  // This relationship has no account to pay from. Closing the message returns to the choice, where
  // another can be taken.
  await tapRow(/and partner/);
  await press('Select');
  await title('Unable to proceed').waitFor();
  await lookAtBothSizes('no account');
  await press('Close');
  // The lookahead passes over the row that goes on with "and", so that his own relationship is
  // chosen and not the joint one.
  await tapRow(/^Jordan Ashby(?! and)/);
  await press('Select');

  await tapRow(/^Special offers/);
  await read('US Dollar Deposit Plus');
  await lookAtBothSizes('offers');
  // Looking through the locked offers first shows that an empty tab says so, and that turning back
  // brings the others again.
  await turnTo('Locked');
  await read('Nothing to show here');
  await turnTo('Unlocked');
  await tapRow(/^US Dollar Deposit Plus/);
  await read(/^Offer valid till/);
  await lookAtBothSizes('offer');
  await tapRow('Completed activity');
  await read('Open a US dollar account');
  await answer('Done');
  await press('Use offer');
  // The currency can't be changed while the offer is in use, so the tap brings an explanation and
  // no list.
  await tapRow(/^Deposit currency/);
  await title('Your offer is for this currency').waitFor();
  await press('Close');
  await fill({ Amount: '2000' });
  await read('6 Months · 4.1%');
  await tapRow(/^Paid from/);
  await tapRow(/^Savings Account/);
  await press('Confirm');
  // Another account to pay from has changed the rates, and he has to accept that before he can go
  // on planning.
  await title('Interest rate(s) updated').waitFor();
  await lookAtBothSizes('rates change');
  await press('Proceed');
  await fill({ Amount: '20000' });
  // The figures come from an exchange rate of 7.8 to the dollar: 20,000 / 7.8 = 2,564.10.
  await read('About USD 2,564.10 in your deposit');
  await lookAtBothSizes('plan with an offer');
  // Another tenor can be chosen, but the offer doesn't count for it. Returning to six months
  // brings the offer back into use.
  await say('Tenor and interest rate', '3 Months · 3.3%');
  await read(/^Doesn't hold for the deposit/);
  await say('Tenor and interest rate', '6 Months · 4.1%');
  await read('Used for this deposit');
  await press('Continue');
  await say('RENEWAL UPON MATURITY', 'Renew every time');
  await press('Continue');
  await read('US Dollar Deposit Plus');
  await lookAtBothSizes('review in dollars');
  await tap(page.getByRole('checkbox'));
  bank.trouble(book, 'lost');
  await press('Confirm');
  await giveCodeByMessage();
  // The message may stand over another dialog, so the last one is read and its last button
  // pressed.
  await read('Look at your accounts first', dialog().last());
  await tap(dialog().last().getByRole('button').last());
  await read('PENDING TIME DEPOSITS');
  await lookAtBothSizes('pending');
  // The books hold the deposit with the rate and the offer, so the booking was made although its
  // reply got lost.
  expect(depositsOf(books).at(-1)?.term).toMatchObject({ rate: '4.1', offerId: 'DOLLARS' });
  await tapRow(/USD 2,564.10/);
  await tapRow(/^Tenor & Interest rate%/);
  // The rate of the offer has to hold for the running deposit even when he looks at another tenor
  // for the renewal.
  await read(/you keep your rate of 4\.1%/);
  await lookAtBothSizes('tenor with an offer');
});

it('says what leaves the account, and which deposits there are, also where the bank says little', async () => {
  await start({ market: 'SG', customer: 'demo' });
  // The rewrites are set before the pages open, since a reply that has already come can't be
  // changed. The simulation now returns nothing but its controlFlowId.
  await rewrite('simulate', ({ controlFlowId }) => ({ controlFlowId }));
  // Every offer gets two currencies, one entry for each. That is why using the offer below asks
  // for the currency, which an offer with a single one doesn't need.
  await rewrite('offers', ({ offerDetails = [] }) => ({
    offerDetails: offerDetails.map((offer) => ({
      ...offer,
      promotionDetails: { unlockedOfferFlag: 'Y' },
      offerList: ['SGD', 'USD'].map((currency) => ({ limitOfFundType: 'EXISTING_FUND', currency })),
    })),
  }));
  await open();
  await takeWay('Open a time deposit');
  await press('Continue');
  await tapRow(/^Special offers/);
  await tapRow(/^US Dollar Deposit Plus/);
  await press('Use offer');
  await title('In which currency?').waitFor();
  await lookAtBothSizes('currencies of an offer');
  await answer(/^USD/);
  await tapRow(/^Paid from/);
  await tapRow(/^Savings Account/);
  await press('Confirm');
  await fill({ Amount: '2000' });
  await press('Continue');
  await say('RENEWAL UPON MATURITY', 'Renew every time');
  await press('Continue');
  // The thin simulation gives no exchanged amount, so the review shows the SGD 2,000.00 that
  // leaves the account and merely names the currency of the deposit.
  await read(/SGD\s2,000\.00/);
  await read('USD');
  await lookAtBothSizes('bare review');
  await tapRow('Transfer by');
  // The pattern is tied at both ends, so the sentence must stand alone, with no days or dates that
  // the bank hasn't given.
  await read(/^We take the money from your account as soon as you confirm, and exchange it\.$/);
  await pressPhoneBack();
  // From here the overview holds one deposit with three fields. The list must still show its
  // amount and not fail on what is absent.
  await rewrite('overview', (told) => ({
    ...told,
    depositDetails: [{ depositId: 'D1', currencyCode: 'SGD', principalAmount: '500' }],
  }));
  await takeWay('My time deposits');
  await row(/SGD\s500\.00/).waitFor();
});

it('asks whoever may need special care to find out first', async () => {
  await start({ market: 'HK', customer: 'demo-accounts' });
  await open();
  await takeWay('My time deposits');
  await press('Continue');
  await tapRow(/^Special offers/);
  await tapRow(/^Payday Deposit/);
  await press('Use offer');
  await read(/has come in from elsewhere/);
  await fill({ Amount: '6000' });
  await read('3 Months · 3.7%');
  await press('Continue');
  await title('Before you go on').waitFor();
  await lookAtBothSizes('special care');
  await tapRow('Special Customer Assessment');
  await title('Special care').waitFor();
  await press('Back');
  // Having looked at the assessment doesn't settle the matter: the question comes again, and he
  // may still go on without it.
  await press('Continue');
  await press('Go on without it');
  await title('At maturity').waitFor();
});

it('plans a deposit on the older pages, which know neither offers nor terms', async () => {
  await start({ market: 'AU', customer: 'demo' });
  const { books } = bank.customer();
  const [savings] = books.accounts('savings') as [Account];
  // Money is paid in first, so that the savings account can cover the 20,000 planned below.
  books.post({ from: 'Kim Harper', to: savings, amount: '20000', description: 'Sale of a car' });
  await open();
  await takeWay('Plan a time deposit');
  await title('Plan your deposit').waitFor();
  await tapRow(/^Paid from/);
  await title('Transfer from').waitFor();
  await tapRow(/^Savings Account/);
  await press('Confirm');
  // The most of the first tier.
  await fill({ Amount: '20,000' });
  await tap(page.getByLabel('Tenor and interest rate').getByText(/6 Months/));
  await lookAtBothSizes('older plan');
  await press('Continue');
  await say('RENEWAL UPON MATURITY', 'Renew every time');
  await press('Continue');
  await read('Principal investment and interest earned');
  await lookAtBothSizes('older review');
  await press('Confirm');
  await giveCodeByMessage();
  await title('Your time deposit is open').waitFor();
  // The older pages must end in a real booking with today's date, not just in the title that says
  // so.
  expect(depositsOf(books).at(-1)?.term).toMatchObject({ openedOn: today() });
  // No pattern is given, because this test provokes no trouble: not one complaint is allowed.
  expect(unexpected()).toEqual([]);
});

it('lets him choose another currency where there are no rates for the first', async () => {
  await start({ market: 'AU', customer: 'demo' });
  await open();
  // The refusal carries no words of its own, so the page has to find its own sentence for it.
  bank.trouble('timeDeposit/interestRates', new Refusal('NA', ''));
  await takeWay('Plan a time deposit');
  await read('There are no rates for time deposits in this currency.');
  await lookAtBothSizes('no rates');
  // The payer is chosen while there are no rates, to show below that a change of currency doesn't
  // undo it.
  await tapRow(/^Paid from/);
  await tapRow(/^Savings Account/);
  await press('Confirm');
  await tapRow(/^Deposit currency/);
  await answer(/^USD/);
  // He has chosen who pays.
  await row(/^Paid from.*Savings Account/).waitFor();
  await page
    .getByLabel('Tenor and interest rate')
    .getByText(/6 Months/)
    .waitFor();
  await lookAtBothSizes('rates of another currency');
  // This count doesn't wait, so it comes after the rates have been seen; earlier it could still
  // find the old message.
  expect(await page.getByText('There are no rates').count()).toBe(0);
});

// He is stopped before any planning begins, and closing the message takes him home, not to an
// empty plan.
it('tells who has no account to pay from', async () => {
  await start({ market: 'SG', customer: 'demo-cards' });
  await open();
  await takeWay('Open a time deposit');
  await title('Unable to proceed').waitFor();
  await press('Close');
  await homeSheet().waitFor();
});
