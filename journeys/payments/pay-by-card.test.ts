/*
 * Sets up payments by card to people, senders of bills and merchants, and checks in the bank's
 * books what has arrived there. A journey goes from the recipient through amount, card and
 * schedule to the review, and the helpers each take a stretch of it: the first stops at the
 * recipient's form, the second at the schedule, the third right after Confirm. They rely on that
 * order, and a test that wants an error on the way has to take those steps by itself. Signature
 * and code by message are left to the tests, as is the check for payments sent twice.
 */
import { expect, it } from 'vitest';
import { enrolmentsOf } from '#stand-ins/bank/books/enrolments';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  field,
  fill,
  giveCodeByMessage,
  heading,
  homeSheet,
  look,
  open,
  openScreen,
  page,
  press,
  read,
  refuseRepeat,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  turnTo,
  unexpected,
} from '../support/journey';

/**
 * Looks only inside the main part of the page and takes the first match, so a name that fits
 * several rows doesn't stop the test. Buttons in a dialog need a locator of their own, as with the
 * choice of a plan below.
 */
const row = (name: RegExp) => page.getByRole('main').getByRole('button', { name }).first();
const latest = () => enrolmentsOf(bank.customer()).at(-1);
/**
 * A count to compare before and after, for cases where the screen can't say whether a payment was
 * made.
 */
const known = () => enrolmentsOf(bank.customer()).length;

/**
 * Expects the start page and a customer who is offered Somebody new. The patterns are tapped in
 * turn, from the wide group to the narrow one, since each tap brings up the next rows. A group may
 * hold an entry of its own name, so the same pattern can come twice, as with the condominium fees.
 */
async function beginWith(...group: readonly RegExp[]): Promise<void> {
  await press('Get started');
  await press('Somebody new');
  for (const one of group) await tap(row(one));
  await title('Who gets the money?').waitFor();
}

/**
 * Begins on a completed form for the recipient and ends at the schedule. It waits for that page,
 * so it can't be used where the amount or the cards are to be refused.
 */
async function pay(amount: string, card = /^Platinum/): Promise<void> {
  await press('Continue');
  await fill({ Amount: amount });
  await press('Continue');
  await tap(row(card));
  await title('When do you want to pay?').waitFor();
}

/**
 * check() leaves a ticked box ticked, so this can run again after a refusal. The code or the
 * signature that follows is up to the caller.
 */
async function confirm(): Promise<void> {
  await page.getByRole('checkbox').check();
  await press('Confirm');
}

it('pays the rent every month from a card, signed and once', async () => {
  await start({ market: 'SG', signedOn: true, signingRule: 'Y' });
  await openScreen('tollway-setup/tollway-setup-050');
  await title('Pay anyone by card').waitFor();
  await look('start');
  await press('Get started');
  await read('Kim Harper');
  await look('payees');
  await press('Somebody new');
  await tap(row(/^Rent and home/));
  await tap(row(/^Rent/));
  await tap(row(/^Bank/));
  await press('Fernhill Bank');
  await fill({ Name: 'Elm Court Lettings', 'Account number': '40702915531' });
  await fill({ 'Remark for the payee': 'Flat 12' });
  await look('recipient');
  await press('Continue');
  // No card has so much.
  await fill({ Amount: '90,000' });
  await press('Continue');
  await read('None of your cards has so much credit left.');
  await look('amount refused');
  await fill({ Amount: '2,500.50' });
  // The cards are loaded together with their rewards when he goes on from the amount. One request
  // fails; Try again repeats it without asking for the amount once more.
  bank.trouble('payments/creditCardPaymentsEnrollmentRewards', 'unheard');
  await press('Continue');
  await read("We couldn't load your cards.");
  await look('no cards');
  await press('Try again');
  await read(/250 miles/);
  await look('cards');
  await tap(row(/^Platinum/));
  await title('When do you want to pay?').waitFor();
  // The index counts from 0, so 5 is the sixth choice: six payments, as the fee for 6 months and
  // the six days in the books confirm.
  await field('Last payment').selectOption({ index: 5 });
  await tap(page.getByText('per month for 6 months'));
  await look('schedule');
  await press('Continue');
  await title('Check and confirm').waitFor();
  await look('review');
  await confirm();
  await press('Refuse');
  await heading("Your payment hasn't been set up").waitFor();
  await look('refused');
  // Leads back to the review with everything kept. The count of 0 shows that a refused signature
  // stops the payment before it is sent.
  await press('Look at it again');
  expect(sent('crdCardPaymentsEnrollment')).toBe(0);
  await confirm();
  await press('Sign');
  await giveCodeByMessage();
  await heading('Your payment is set up').waitFor();
  await look('result');
  expect(latest()).toMatchObject({
    scheduleType: 'FUTURE_DATE_RECURRING',
    remark: 'Flat 12',
    feeOption: 'MONTHLY_RECURRING',
  });
  expect(latest()?.days).toHaveLength(6);

  // Whoever has such payments finds them first, also on the way back.
  await page.goBack();
  await title('Paid by card').waitFor();
  await read(/ELM COURT LETTINGS/);
  expect(sent('crdCardPaymentsEnrollment')).toBe(1);
  // The refused signature, the amount of 90,000 and the unanswered request for cards account for
  // these three.
  expect(unexpected(/NOT_SIGNED|ExceedsCredit|ERR_INVALID_HTTP_RESPONSE/)).toEqual([]);
});

it('pays merchants by what they want to know', async () => {
  await start({ market: 'SG', signedOn: true });
  await openScreen('tollway-setup/tollway-setup-050');
  await beginWith(/^Condominium fees/, /^Condominium fees/);
  await fill({ 'MCST number': '1111' });
  await press('Find the condominium');
  await read('We know no condominium with this number.');
  await fill({ 'MCST number': '3117' });
  await press('Find the condominium');
  await read('Elm Court Management');
  // The form finds this out by itself, before anything is sent: the message appears while he fills
  // it in, and Continue stays disabled until the unit number is right.
  await fill({ 'Unit number': '07-x', 'Block number': '14' });
  await read("This can't be right. Please check it.");
  await look('condominium');
  expect(await button('Continue').isDisabled()).toBe(true);
  await fill({ 'Unit number': '07-12' });
  await pay('360');
  await tap(page.getByRole('radio', { name: 'Once' }));
  await read('A service fee of $ 6.48');
  await press('Continue');
  await confirm();
  await look('review of a merchant');
  await giveCodeByMessage();
  await heading('Your payment is set up').waitFor();
  // The name is the one that the bank gave for 3117; he never typed it.
  expect(latest()?.to).toMatchObject({ kind: 'AXS_MERCHANT', name: 'Elm Court Management' });
  await press('See all payments by card');
  await press('New payment');
  await tap(row(/^Electricity/));
  await tap(row(/^City Power/));
  // Whoever has taken the wrong one taps its name.
  await tap(row(/^City Power/));
  await title('What is it for?').waitFor();
  // The company had been closed again by the second tap, so it has to be chosen once more before
  // its fields are there.
  await tap(row(/^City Power/));
  await fill({ 'Account number': '88021446' });
  await field('Kind of bill').selectOption('Monthly bill');
  await look('electricity');
  await pay('45.5', /^Cashback/);
  await press('Continue');
  // The payment reaches the books, but the app is told that it is pending. It must then point to
  // the list and not invite him to try again.
  refuseRepeat('payments/crdCardPaymentsEnrollment', 'transactionPendingReview');
  await confirm();
  await giveCodeByMessage();
  await read('Please look at the list of your payments by card before you set it up again.');
  // The details keep the order of the form, number first. toMatchObject also compares the length
  // of a list, so a third detail would fail here.
  expect(latest()?.to).toMatchObject({
    details: [{ listFieldValue: '88021446' }, { listFieldValue: 'Monthly bill' }],
  });
});

it('pays a bill by its number, and an account by its branch', async () => {
  await start({ market: 'HK', signedOn: true });
  await openScreen('tollway-setup/tollway-setup-050');
  await beginWith(/^Companies that send bills/, /^Schools and courses/);
  // The kinds of bill depend on the payee, so the payee is chosen first.
  await field('Payee').selectOption('Willow Lane Academy');
  await field('Kind of bill').selectOption('School fees');
  await fill({ 'Number on the bill': '20264417' });
  await look('bill');
  await pay('3000');
  await press('Continue');
  await confirm();
  await giveCodeByMessage();
  await heading('Your payment is set up').waitFor();
  expect(latest()?.to).toMatchObject({ kind: 'EPSCO', id: '6114' });

  await press('See all payments by card');
  await press('New payment');
  await tap(row(/^People and companies/));
  await tap(row(/^Education/));
  await tap(row(/^Bank/));
  await press('Fernhill Bank');
  await fill({ Name: 'Kim Harper', 'Account number': '40817220451', 'Branch code': '402170' });
  // Moving to another field takes the focus off the branch code, and that is enough to have it
  // checked; Continue is not needed.
  await field('Name').focus();
  await read('This bank has no such branch.');
  await look('branch');
  await tap(row(/^Bank/));
  await press('Tidewater Savings');
  // isEnabled() answers at once, so it is polled until the form has caught up with the new bank.
  // The complaint about the branch must not outlive the bank that it was about.
  await expect.poll(() => button('Continue').isEnabled()).toBe(true);
});

/** The market's content has names for these only. */
const leaveNamesOf = (...known: readonly string[]) =>
  page.route('**/business.json', async (route) => {
    // The real answer is fetched and keeps its status and headers; only its body is replaced.
    const response = await route.fetch();
    const { business } = (await response.json()) as { readonly business: object };
    // Each entry is a pair of key and names, and the filter looks at the key alone. Groups that
    // are not listed vanish altogether.
    const left = Object.entries(business).filter(([names]) => known.includes(names));
    await route.fulfill({ response, json: { business: Object.fromEntries(left) } });
  });

it('pays back in instalments, and says where to look when the answer is lost', async () => {
  await start({ market: 'PH', signedOn: true });
  // Has to be in place before the first screen loads the content.
  await leaveNamesOf('Tollway_PurposeOfPayment');
  await openScreen('postlogin/dashboard/dashboard2_100');
  await tapRow(/Pay your bills by card/);
  // Without its name the group appears as PEOPLE, where other tests find People and companies.
  // Services still has its name, because the purposes were left in.
  await beginWith(/^PEOPLE/, /^Services/);
  await tap(row(/^Bank/));
  await press('Market Street Bank');
  await fill({ Name: 'Oakline Interiors', 'Account number': '40702773105' });
  // The form accepts this remark. It is refused only after the code has been given, at the very
  // end.
  await fill({ 'Remark for the payee': 'Crypto wallet' });
  await pay('12,000');
  await tap(row(/^Pay back in instalments/));
  await look('plans');
  await tap(page.getByRole('dialog').getByRole('button', { name: /^12 months/ }));
  await read('12 of 12');
  await look('instalments');
  await press('Continue with this plan');
  await confirm();
  await look('review of instalments');
  await giveCodeByMessage();
  await read('The remark has a word that we may not send. Please change it.');
  await press('Look at it again');
  // Five pages lie between the review and the form for the recipient, so the number has to change
  // with the pages of the journey.
  for (let step = 0; step < 5; step++) await press('Back');
  await fill({ 'Remark for the payee': 'Kitchen' });
  // The amount is still there and is passed with a second Continue, but card and plan have to be
  // chosen again.
  await press('Continue');
  await press('Continue');
  await tap(row(/^Platinum/));
  await tap(row(/^Pay back in instalments/));
  await tap(page.getByRole('dialog').getByRole('button', { name: /^12 months/ }));
  await press('Continue with this plan');
  // Taken after the refused try and before the lost one, so the difference of one below belongs to
  // the lost payment alone.
  const before = known();
  bank.trouble('payments/crdCardPaymentsEnrollment', 'lost');
  await confirm();
  await giveCodeByMessage();
  await read('Please look at the list of your payments by card before you set it up again.');
  expect(known()).toBe(before + 1);
  expect(latest()).toMatchObject({ feeOption: 'EPP', instalments: { months: 12 } });
  // There is the list now, for who has never seen a payment set up.
  await press('OK');
  await tapRow(/Pay your bills by card/);
  await read(/OAKLINE INTERIORS/);
});

it('leads whoever has come by a link back to the phone', async () => {
  await start({ market: 'SG', signedOn: true });
  await open('?link=TOLLWAY');
  await title('Pay anyone by card').waitFor();
  await press('Payments that you have set up');
  await title('Paid by card').waitFor();
  // Back from the list leads out to the phone, not to the start page in between.
  await press('Back');
  await homeSheet().waitFor();

  // Begins on the phone's home, so each use must first have come back there.
  const beginTransfer = async () => {
    await takeWay('Pay this transfer by card');
    await beginWith(/^People and companies/, /^Education/);
    await tap(row(/^Bank/));
    await press('Market Street Bank');
    await fill({ Name: 'Oakline Interiors', 'Account number': '40702773105' });
  };
  // What no card can pay he can still transfer.
  await beginTransfer();
  await press('Continue');
  // In an ordinary payment this amount keeps him on the page with a message. Here he is taken back
  // to the phone.
  await fill({ Amount: '90,000' });
  await press('Continue');
  await homeSheet().waitFor();

  // The bank knows better than he what the transfer is for that he was about to make.
  await beginTransfer();
  await pay('12,000');
  await press('Continue');
  await title('Check and confirm').waitFor();
  // He chose Education, but the review says Services, as the bank has it for this payee.
  await read('Services');
  // Leaving the review has to be confirmed, since what was entered is lost.
  await press('Cancel');
  await answer('Leave');
  await homeSheet().waitFor();
});

it('sets up again what has ended, as it was', async () => {
  await start({ market: 'SG', signedOn: true });
  await openScreen('tollway-manage/tollway-manage-100');
  await turnTo('Cancelled');
  await tap(row(/^Elm Court Lettings/));
  await press('Set up again');
  await press('Yes');
  // The old recipient is filled in, with 40702915530 shown by its last four digits.
  await read('•••• 5530');
  await look('again');
  await press('Continue');
  expect(await field('Amount').inputValue()).toBe('1,800.00');
  await press('Continue');
  await tap(row(/^Platinum/));
  await tap(page.getByText('No service fee, and no rewards'));
  await press('Continue');
  await confirm();
  await giveCodeByMessage();
  await heading('Your payment is set up').waitFor();
  await look('set up again');
  expect(latest()).toMatchObject({ feeOption: 'NO_FEE_NO_REWARD', to: { number: '40702915530' } });
  // No schedule was touched on the way, so the twelve payments come from the one that had ended.
  expect(latest()?.days).toHaveLength(12);

  // The next one begins with nothing of it.
  await press('See all payments by card');
  await press('New payment');
  await press('Pay somebody whom you have paid before');
  await tap(row(/^Lee Navarro/));
  await tap(row(/^People and companies/));
  await tap(row(/^Services/));
  await read('•••• 3098');
  await press('Continue');
  // Had the former payment left anything behind, its 1,800.00 would stand here.
  expect(await field('Amount').inputValue()).toBe('');
  await fill({ Amount: '250' });
  await press('Continue');
  await tap(row(/^Platinum/));
  await press('Continue');
  // The bank has it, and would make a second payment of another try.
  bank.trouble('payments/crdCardPaymentsEnrollment', new Refusal('transactionPendingReview', ''));
  await confirm();
  await giveCodeByMessage();
  // This refusal is shown as a payment under way, not as a failure, and offers no new try.
  await heading('We are setting up your payment').waitFor();
  await look('looked at first');
});
