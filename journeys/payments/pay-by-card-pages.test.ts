/** The customer pays from his card those who take none, and manages it, on design-system pages. */
import type { Route } from 'playwright-core';
import { expect, it } from 'vitest';
import { enrolmentsOf } from '#stand-ins/bank/books/enrolments';
import {
  answer,
  answerFirst,
  bank,
  button,
  complaints,
  fill,
  giveCodeByMessage,
  homeSheet,
  look,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  sent,
  settle,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  turnTo,
  unexpected,
} from '../support/journey';

/**
 * Read anew at each call, so it shows the books as they are at that moment. It is undefined while
 * there are no enrolments, hence the ?. where it is used.
 */
const latest = () => enrolmentsOf(bank.customer()).at(-1);

/**
 * Waits for the review first, so that the box ticked is the one on that page. Confirm is left to
 * the caller, because one test presses it twice in a row and another sets a trouble in between.
 */
async function agree(): Promise<void> {
  await title('Check and confirm').waitFor();
  await page.getByRole('checkbox').check();
}

it('pays the rent every month, signed and once, and waits until the bank is certain', async () => {
  await start({ market: 'SG', customer: 'demo', signingRule: 'Y' });
  await open();
  await takeWay('Pay by card');
  await title('Pay anyone by card').waitFor();
  await lookAtBothSizes('start');
  await press('Get started');
  await lookAtBothSizes('purposes');
  await tapRow(/^Rent/);
  await read('Kim Harper');
  await look('payees');
  await tapRow(/^Somebody new/);
  await tapRow(/^Bank/);
  await read('Tidewater Savings');
  await look('banks');
  await tapRow(/Fernhill Bank/);
  await fill({ Name: 'Elm Court Lettings', 'Account number': '40990017723' });
  await press('Continue');
  await read('Do you know this payee?');
  await lookAtBothSizes('warning');
  // The form keeps what was typed: only the account number is replaced, and the name stays. The
  // second number raises no question.
  await press('Go back');
  await fill({ 'Account number': '40702915531' });
  await fill({ 'Remark for the payee': 'Flat 12' });
  await lookAtBothSizes('recipient');
  await press('Continue');
  await fill({ Amount: '90,000' });
  await press('Continue');
  await read('None of your cards has so much credit left.');
  await look('amount refused');
  await fill({ Amount: '2,500.50' });
  // The first request for rewards gets an empty list, which the page takes to mean that no card
  // can pay. Back and Continue ask again, and that request reaches the bank.
  await answerFirst('**/creditCardPaymentsEnrollmentRewards*', (route) =>
    route.fulfill({ json: { rs: { success: true, rsData: { rewardDetails: [] } } } }),
  );
  await press('Continue');
  await read('None of your cards can pay this amount.');
  await look('no card');
  await press('Back');
  await press('Continue');
  await read(/250 miles/);
  await lookAtBothSizes('rewards');
  await tapRow(/^Platinum/);
  await title('When do you want to pay?').waitFor();
  // Neither Once nor Repeat is chosen beforehand, so there is no schedule to go on with.
  expect(await button('Continue').isDisabled()).toBe(true);

  // What a single payment costs comes when he has gone on to another choice.
  const fees = '**/crdCardPaymentsEnrlFees*';
  // Resolves with the route of the first request for fees. That request then hangs until
  // continue() is called, which leaves time to change from Once to Repeat while the fee for Once
  // is still on its way.
  const asked = new Promise<Route>((take) => void answerFirst(fees, take));
  await tap(page.getByText('Once', { exact: true }));
  // Quicker than the phone's loader, which takes no taps.
  await page.getByText('Repeat', { exact: true }).dispatchEvent('click');
  // Listening has to begin before the request is let go, or a quick response could pass unnoticed.
  // The late fee must not bring back the choice of Once: the row for the last payment belongs to
  // Repeat and is tapped next.
  const answered = page.waitForResponse(fees);
  await (await asked).continue();
  await answered;
  await tapRow(/^Last payment/);
  // Instalments are not offered for a payment that repeats. count() looks once and doesn't wait,
  // so it comes after a tap that proves the schedule to be there.
  expect(await page.getByText('Pay back in instalments').count()).toBe(0);
  await tapRow(/\(7 payments\)/);
  await tapRow(/^Fee/);
  await tapRow(/^No service fee/);
  // The number of payments changes from 7 to 6 after the fee was chosen. The fee row must still
  // say No service fee, and the monthly fee offered next must speak of 6 months.
  await tapRow(/^Last payment/);
  await tapRow(/\(6 payments\)/);
  await tapRow(/^Fee.*No service fee/);
  await tapRow(/per month for 6 months/);
  await lookAtBothSizes('schedule');
  await press('Continue');
  await agree();
  await lookAtBothSizes('review');
  await press('Confirm');
  await press('Refuse');
  await read("You haven't signed it, so nothing has changed.");
  await look('refused');
  await press('Close');
  // The signature is asked for before anything is sent, so a refusal leaves no trace at the bank.
  // The review keeps its ticked box, and Confirm can be pressed again without agree().
  expect(sent('crdCardPaymentsEnrollment')).toBe(0);
  await button('Confirm').dblclick();
  await press('Sign');
  await giveCodeByMessage();
  // The waiting page gives way to the confirmation by itself; nothing is tapped in between.
  await read('We are setting up your payment');
  await lookAtBothSizes('waiting');
  await read('Your payment is set up');
  await lookAtBothSizes('confirmation');
  // The books must hold the last choices made: the monthly fee instead of none, and 6 days instead
  // of 7.
  expect(latest()).toMatchObject({ remark: 'Flat 12', feeOption: 'MONTHLY_RECURRING' });
  expect(latest()?.days).toHaveLength(6);
  expect(sent('crdCardPaymentsEnrollment')).toBe(1);

  // No way leads back to what was sent.
  await page.goBack();
  await homeSheet().waitFor();
  // Two complaints belong to this test: the signature that was refused and the amount of 90,000.
  // Any other one fails it.
  expect(
    complaints.filter((line) => !line.includes('NOT_SIGNED') && !line.includes('ExceedsCredit')),
  ).toEqual([]);
});

it('pays a condominium, and cancels what is still to be paid', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open('?link=LUMORA_PAYBYCARD');
  await press('Get started');
  await tapRow(/^Condominium fees/);
  await fill({ 'MCST number': '1111' });
  await press('Find the condominium');
  await read('We know no condominium with this number.');
  await fill({ 'MCST number': '3117' });
  await press('Find the condominium');
  await read('Elm Court Management');
  await fill({ 'Unit number': '07-12', 'Block number': '14' });
  await look('condominium');
  await press('Continue');
  await fill({ Amount: '360' });
  await press('Continue');
  await tapRow(/^Platinum/);
  // The fee is asked for when Once is chosen, so the trouble is set just before. Try again asks
  // for the fee alone and keeps the choice.
  bank.trouble('payments/crdCardPaymentsEnrlFees', 'unheard');
  await tap(page.getByText('Once', { exact: true }));
  await read("We couldn't work out the fee.");
  await look('no fee');
  await press('Try again');
  // For 360 this is 1.8 per cent.
  await read('A service fee of SGD 6.48');
  await press('Continue');
  await agree();
  await press('Confirm');
  await giveCodeByMessage();
  await read('Your payment is set up');
  await press('See all payments by card');
  await title('Paid by card').waitFor();
  await lookAtBothSizes('list');
  await tapRow(/Condominium fees.*Single payment/);
  await read(/Elm Court|3117/);
  await look('instruction');
  await press('Cancel this payment');
  await look('question');
  await press('Yes');
  await giveCodeByMessage();
  await read('Your payment is cancelled');
  await press('Done');
  // Requests from the steps before have to be over, or one of them could use up the trouble that
  // is meant for the cancelled payments.
  await settle();
  bank.trouble('payments/creditCardPaymentEnrollmentList', 'unheard');
  await tap(page.getByText('Cancelled', { exact: true }));
  await read("We couldn't load your payments.");
  await press('Try again');
  await lookAtBothSizes('cancelled payments');
  // Cancelling marks the enrolment and leaves it in the books, which is why it can still be
  // listed.
  expect(latest()?.isCancelled).toBe(true);

  // Setting up again opens the page for the recipient with the former payee filled in, not an
  // empty one.
  await tapRow(/Elm Court Lettings/);
  await press('Set up again');
  await press('Yes');
  await title('Who gets the money?').waitFor();
  await read('Elm Court Lettings');
  await look('again');
  expect(unexpected(/ERR_INVALID_HTTP_RESPONSE/)).toEqual([]);
});

it('pays a bill by its number, and an account by its branch', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open('?link=LUMORA_PAYBYCARD');
  await press('Get started');
  await tapRow(/^Education/);
  await tapRow(/^Somebody new/);
  await tapRow(/^Bank/);
  await tapRow(/Fernhill Bank/);
  await fill({ Name: 'Kim Harper', 'Account number': '40817220451', 'Branch code': '402170' });
  await tapRow('Where do I find the account number?');
  await lookAtBothSizes('about the account number');
  await press('Close');
  // The branch is checked when he goes on. Back leads to the payees, where a known one is taken
  // instead.
  await press('Continue');
  await read('This bank has no such branch.');
  await look('branch');
  await press('Back');
  await tapRow(/Kim Harper/);
  await read(/^Kim Harper$/);
  // The flag is the text 'false', not a boolean, which would be another thing to a reader that
  // compares strings.
  const isDown = { paymentModes: [{ paymentMode: '2000020', availableFlag: 'false' }] };
  await answerFirst('**/payments/serviceAvailability*', (route) =>
    route.fulfill({ json: { rs: { success: true, rsData: isDown } } }),
  );
  await press('Continue');
  await fill({ Amount: '3000' });
  await press('Continue');
  await tapRow(/^Platinum/);
  await read(/^Fast payments \(FPS\) are down right now/);
  await lookAtBothSizes('no fast payments');
  await tapRow('What is the fee for?');
  await read(/They get the whole amount/);
  await press('Close');
  // The notice about fast payments doesn't lock the page: Back works step by step through the
  // whole journey.
  await press('Back');
  await press('Back');
  await press('Back');

  // Whom he was about to pay has nothing to do with his bills.
  await press('Back');
  await press('Back');
  await turnTo('Bills');
  await lookAtBothSizes('bills');
  await tapRow(/^Water, heating and power/);
  await tapRow(/City Power/);
  // The number comes from an earlier payment to the same company; nothing has been typed here.
  expect(await page.getByLabel('Number on the bill').inputValue()).toBe('880214467');
  await lookAtBothSizes('paid bill');
  await press('Back');
  await press('Back');
  await tapRow(/^Schools and courses/);
  await tapRow(/^Payee/);
  await tapRow(/Willow Lane Academy/);
  await tapRow(/^Kind of bill/);
  await tapRow(/School fees/);
  await fill({ 'Number on the bill': '20264417' });
  await look('bill');
  await press('Continue');
  await fill({ Amount: '3000' });
  await press('Continue');
  await tapRow(/^Platinum/);
  await press('Continue');
  await agree();
  await press('Confirm');
  await giveCodeByMessage();
  await read('Your payment is set up');
  // The school goes to the bank as a sender of bills with an id of its own, not as a bank account.
  expect(latest()?.to).toMatchObject({ kind: 'EPSCO', id: '6114' });
  await press('Done');
  await homeSheet().waitFor();

  // No instalments are on offer here, but he has agreed to some before.
  await takeWay('Pay by card');
  await tapRow('Payments that you have set up');
  await tapRow(/Oakline Interiors/);
  await press('See the instalments');
  // The last of the twelve being there shows that the plan is listed to its end.
  await read('12 of 12');
  // The unknown branch and the paused fast payments are ordinary answers and must leave no
  // complaint.
  expect(complaints).toEqual([]);
});

it('pays back in instalments, and says where to look when the answer is lost', async () => {
  await start({ market: 'PH', customer: 'demo' });
  await open('?link=LUMORA_PAYBYCARD');
  await press('Get started');
  await tapRow(/^Services/);
  await tapRow(/^Somebody new/);
  await tapRow(/^Bank/);
  await tapRow(/Market Street Bank/);
  await fill({ Name: 'Oakline Interiors', 'Account number': '40702773105' });
  await press('Continue');
  await fill({ Amount: '12,000' });
  await press('Continue');
  await tapRow(/^Platinum/);
  await tapRow(/^Pay back in instalments/);
  await look('plans');
  await tapRow(/^12 months/);
  await press('Continue');
  await read('12 of 12');
  await look('instalments');
  await tapRow('Key facts of this plan');
  await read('In all, with interest');
  await lookAtBothSizes('key facts');
  await press('Close');
  await press('Continue with this plan');
  await agree();
  // Set after the review is agreed to, right before the request that it is meant for. The bank
  // keeps the payment although its answer is lost.
  bank.trouble('payments/crdCardPaymentsEnrollment', 'lost');
  await press('Confirm');
  await giveCodeByMessage();
  await read(/look at the list of your payments by card/);
  await look('unknown');
  // Closing the message leads to the list, where the payment can be seen, and not back to the
  // review, where it could be sent again.
  await answer();
  await read(/OAKLINE INTERIORS/);
  await look('list after an unknown outcome');

  // The amount tells this payment from the one of 12,000 to the same payee that has just been
  // sent.
  await tapRow(/Oakline Interiors.*6,000/);
  await read(/fee for paying in instalments, once/);
  await look('instruction with instalments');
  await press('See the instalments');
  await read('12 of 12');
});
