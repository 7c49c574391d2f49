/*
 * Pays by FPS in the screens that begin at the landing page: from the payee to the amount, the
 * review and the code by message, and on to the result. Each test starts anew as a signed-on
 * customer in Hong Kong. What the screens say is then held against the bank's books, because a
 * lost answer or a payment that is looked into can't be judged by the screen alone. Troubles are
 * set on the shared bank just before the step that is to meet them, so the order of these lines
 * matters.
 */
import { expect, it } from 'vitest';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answerFirst,
  balance,
  bank,
  button,
  field,
  fill,
  giveCodeByMessage,
  heading,
  look,
  lookAtBothSizes,
  openScreen,
  page,
  paidTo,
  pick,
  pickDay,
  press,
  read,
  start,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

it('pays somebody new by his number, once, after a warning and a refusal', async () => {
  await start({ market: 'HK', signedOn: true });
  // The flag is the text 'false' and not a boolean. A plain test for truth would take it for true,
  // and the screen would go on as if FPS were available.
  const isDown = { paymentModes: [{ paymentMode: '2000020', availableFlag: 'false' }] };
  // Put in place before the screen opens, since it asks for this at once. It answers the first
  // request alone, so "Try again" reaches the bank and gets the payees.
  await answerFirst('**/payments/serviceAvailability*', (route) =>
    route.fulfill({ json: { rs: { success: true, rsData: isDown } } }),
  );
  await openScreen('fps-transfer-krq/landing');
  await read('FPS is not available now. Please try again later.');
  await look('down');
  await press('Try again');
  await read('Alma Berg');
  await lookAtBothSizes('payees');
  const before = Number(balance('Everyday Account'));

  await fill({ 'Name, number or e-mail': '61550178' });
  await tapRow(/^\+852 61550178/);
  await read('Nobody gets money by this number or address.');
  await look('nobody');
  await fill({ 'Name, number or e-mail': '5155 0102' });
  await tapRow(/^\+852 51550102/);
  await title('How much?').waitFor();
  // The reason is part of the button's name, so someone who hears the page and doesn't see it
  // learns why it is disabled. With an amount the name is shorter, as in the presses below.
  expect(await button('Continue with the payment. Please enter an amount first.').isDisabled()).toBe(true);
  await fill({ Amount: '5,000.50' });
  await lookAtBothSizes('amount');
  // The bank is checked on "Continue", so the choice itself is accepted and the refusal comes
  // afterwards.
  await pick(/^Their bank/, /^Market Street/);
  await press('Continue with the payment');
  await read('Not at this bank');
  await look('not at this bank');
  await press('OK');
  await pick(/^Their bank/, /^Fernhill/);
  await press('Continue with the payment');
  await read(/You haven't saved Jonas L/);
  await look('warning');
  await press('I know them, continue');
  await title('Check and pay').waitFor();
  await pick(/^What is it for/, /^Family/);
  await fill({ Message: 'Thank you! 多謝' });
  await lookAtBothSizes('review');
  // This refusal comes before the code is asked for. After "OK" he is still at the review and can
  // confirm again, and the books must show one payment for the two tries.
  bank.trouble('payments/fpsTransferPreprocess', new Refusal('CUT_OFF_TIME', 'Too late.'));
  await press('Confirm');
  await read('It is too late for today');
  await look('too late');
  await press('OK');
  await press('Confirm');
  await giveCodeByMessage();
  await heading('Jonas L. has the money').waitFor();
  await lookAtBothSizes('paid');
  expect(paidTo('Jonas Lind')).toEqual(['-5000.50']);
  expect(Number(balance('Everyday Account'))).toBeCloseTo(before - 5000.5);
  await press('Share');
  await press('Close');
  // Waits for the result to be uncovered, so that going back leaves the result and not the sheet
  // that was on top of it.
  await button('Share').waitFor();

  // Back from the result begins another.
  await page.goBack();
  await title('Who do you want to pay?').waitFor();

  // What the bank stops or looks into first is not said to be done.
  for (const [payee, amount, outcome] of [
    [/^Swift Prize Claims/, '100', 'Let us talk first'],
    [/^Noor Haddad/, '15,000', 'We are still working on it'],
  ] as const) {
    await tapRow(payee);
    await fill({ Amount: amount });
    await press('Continue with the payment');
    // The pattern of the row also tells which payee this is: the reported one has a warning to
    // pass first. The patterns have no g flag, so testing them repeatedly gives the same answer.
    if (payee.test('Swift Prize Claims')) await press('I know them, continue');
    await pick(/^What is it for/, /^Family/);
    await press('Confirm');
    await giveCodeByMessage();
    await heading(outcome).waitFor();
    await look(outcome);
    await page.goBack();
    // Going back from a payment that was stopped ends one step short of the payees, so this turn
    // needs one more "Back". The other is there already.
    if (payee.test('Swift Prize Claims')) await press('Back');
  }
  await title('Who do you want to pay?').waitFor();
  // The stopped payment took no money, while the one that is looked into has already been booked.
  expect([paidTo('Swift Prize Claims'), paidTo('Noor Haddad')]).toEqual([[], ['-15000.00']]);
  // Names the refusals that the test provoked; any other complaint makes it fail.
  expect(unexpected(/NOT_REGISTERED|CHAT_FIRST|CUT_OFF_TIME|beneBank/)).toEqual([]);
});

it('sends a friend on his phone a red packet, in a pair of envelopes', async () => {
  await start({ market: 'HK', signedOn: true });
  // It can be sent also where the bank doesn't say whether it can.
  bank.trouble('payments/serviceAvailability', 'refusal');
  await openScreen('fps-transfer-krq/landing');
  await tap(page.getByRole('switch', { name: 'Send it as a red packet' }));
  await look('red payees');
  // Alma Berg has more than one row. This is the one with her number; the next test takes the one
  // with her e-mail address.
  await tapRow(/^Alma Berg \+0 800/);
  await title('How much?').waitFor();
  await fill({ Amount: '0.50' });
  // The buttons add to what is there and don't replace it: 0.50 and 500 and 100 make 600.50.
  await press('HKD 500');
  await press('HKD 100');
  expect(await field('Amount').inputValue()).toBe('600.50');
  // Two envelopes share the amount and don't double it: the books show one payment of 600.50.
  await tap(page.getByRole('switch', { name: 'Send two envelopes' }));
  await lookAtBothSizes('envelopes');
  await press('Continue with the red packet');
  await tapRow(/^Your wishes/);
  await look('wishes');
  await press('Happy New Year');
  await lookAtBothSizes('red review');
  await press('Send');
  await giveCodeByMessage();
  await heading('Your red packet is on its way').waitFor();
  await look('red packet sent');
  expect(paidTo('Alma Berg')).toEqual(['-600.50']);
  expect(unexpected()).toEqual([]);
});

it('repeats a bill every month, and exchanges money at a rate that holds', async () => {
  await start({ market: 'HK', signedOn: true });
  await openScreen('fps-transfer-krq/landing');
  await tapRow(/^City Power/);
  await fill({ Amount: '820' });
  await press('Continue with the payment');
  await pick(/^What is it for/, /^A bill/);
  await fill({ 'Bill number': '88-02' });
  await read('It has at least 6 letters or digits.');
  await fill({ 'Bill number': '8802 14467' });
  await tapRow(/^Repeat/);
  await field('How often?').selectOption('monthly');
  // Nine days from now, counted in milliseconds and cut to the ten characters of year, month and
  // day. Reckoned from today, it stays in the future whenever the test runs.
  const first = new Date(Date.now() + 9 * 86_400_000).toISOString().slice(0, 10);
  await pickDay('First payment', first);
  await tap(page.getByRole('switch', { name: 'It ends on a day' }));
  await look('repeat');
  await press('Save');
  await read(/Every month from /);
  await look('bill');
  await press('Confirm');
  await giveCodeByMessage();
  await heading('Your payment is planned').waitFor();
  await look('planned');
  // The first payment is still to come, so it is looked for among the planned ones, where the
  // newest is last. Fields that aren't named here are not compared.
  expect(bank.customer().books.scheduled.at(-1)).toMatchObject({
    date: first,
    to: 'City Power',
    repeats: 'monthly',
  });

  await page.goBack();
  await tapRow(/^Alma Berg E-mail/);
  await tapRow(/^From/);
  await look('accounts');
  await tapRow(/USD/);
  await field('Currency that they get').selectOption('CNY');
  // The other way round from an ordinary payment: he says what they get, and 715 at 7.15 puts
  // 100.00 in "You send".
  await fill({ 'They get this much': '715' });
  await read('USD 1 is CNY 7.15');
  expect(await field('You send').inputValue()).toBe('100.00');
  await lookAtBothSizes('exchange');
  await pick(/^Their bank/, /^Market Street/);
  await read('Their bank takes no money by FPS for this number or address.');
  // With a bank that takes no money for this address the rate is dropped, and the button is
  // disabled just as it is without an amount. Choosing the other bank brings the rate back.
  expect(await button('Continue with the payment. Please enter an amount first.').isDisabled()).toBe(true);
  await look('other bank');
  await pick(/^Their bank/, /^Fernhill/);
  await read('USD 1 is CNY 7.15');
  await press('Continue with the payment');
  await pick(/^What is it for/, /^Goods/);
  await read('USD 1 is CNY 7.15');
  await look('exchange, review');
  await press('Confirm');
  await heading('Enter your one-time code').waitFor();
  // Set once the code is asked for, so that it meets the transfer itself. The money goes and the
  // answer doesn't arrive: the screen has to say that it doesn't know, while the books show one
  // payment.
  bank.trouble('payments/fpsFundTransfer', 'lost');
  await giveCodeByMessage();
  await read("We don't know whether this went through");
  expect(paidTo('Alma Berg')).toEqual(['-100.00']);
});
