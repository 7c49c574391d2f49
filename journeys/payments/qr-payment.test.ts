import { expect, it } from 'vitest';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  fill,
  giveCodeByMessage,
  heading,
  lookAtBothSizes,
  open,
  page,
  pick,
  press,
  read,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * Matches the button by a currency code of three capitals, so it serves payments in any currency.
 * It gives a locator and presses nothing, which lets the tests check whether the button is
 * disabled, double-click it or tap it.
 */
const pay = () => page.getByRole('button', { name: /^Pay [A-Z]{3}/ });

/**
 * Puts the account's name and currency before the amount, so that an expectation also proves which
 * account was debited. The amount keeps its sign: a payment of 1,234.50 reads -1234.50.
 */
const paidTo = (name: string) => {
  const { books } = bank.customer();
  return books.accounts('current', 'savings').flatMap((account) =>
    books
      .postings(account)
      .filter(({ counterpart }) => counterpart === name)
      .map(({ amount }) => `${account.name}: ${account.currency} ${amount.toFixed(2)}`),
  );
};

it('switches scan and pay on, pays a shop at home and a market abroad, and shares it', async () => {
  await start({ market: 'HK', customer: 'demo', signingRule: 'Y' });
  await open();
  await takeWay('Scan and pay');
  await read('Pay by QR code');
  await lookAtBothSizes('offer');
  await press('Terms and conditions');
  await read(/Before you pay/);
  await lookAtBothSizes('terms');
  await press('Back');
  await press('Agree and switch on');
  await giveCodeByMessage();
  // Refusing the signature leaves the service off, although the one-time code was right. The next
  // attempt starts over and asks for a new code.
  await press('Refuse');
  await read(/You haven't signed your consent/);
  await lookAtBothSizes('consent refused');
  await press('Close');
  await press('Agree and switch on');
  await giveCodeByMessage();
  await press('Sign');
  await heading('Scan and pay is on').waitFor();
  await lookAtBothSizes('switched on');
  await press('Scan now');

  await answer("A poster of a shop's web site");
  await read('Nobody can be paid by this code. Please scan another one.');
  await lookAtBothSizes('unknown code');
  await press('Scan a code');
  await answer('The café on the corner');
  await title('How much?').waitFor();
  expect(await button('Next').isDisabled()).toBe(true);
  await fill({ Amount: '99999999' });
  await read('This is more than you have available in this account.');
  // The account chosen at first doesn't let 60,000 through, but the savings account does. Changing
  // the account must therefore check the amount again without its being retyped.
  await fill({ Amount: '60,000' });
  expect(await button('Next').isDisabled()).toBe(true);
  await pick(/^From/, /^Savings Account/);
  expect(await button('Next').isDisabled()).toBe(false);
  await fill({ Amount: '1,234.50' });
  await lookAtBothSizes('amount');
  await press('Next');
  // Payment waits for a purpose; the message below it is optional.
  expect(await pay().isDisabled()).toBe(true);
  await pick(/^What is it for/, /^Food/);
  // The number sign and the brackets are dropped from the message, while the comma and full stop
  // stay. The result screen is expected to show what was really sent: "Lunch 4 late, thanks."
  await fill({ 'Message (optional)': 'Lunch #4 (late), thanks.' });
  await lookAtBothSizes('review');
  // The double click must still lead to a single transfer, which the count of requests and the one
  // posting confirm below.
  await pay().dblclick();
  await giveCodeByMessage();
  await press('Sign');
  await heading('Payment completed').waitFor();
  await read('Lunch 4 late, thanks.');
  await lookAtBothSizes('paid');
  expect(paidTo('Corner Cafe')).toEqual(['Savings Account: HKD -1234.50']);
  expect(sent('qrPay/transfer')).toBe(1);

  // Back from the result, nothing of the last payment is left.
  await page.goBack();
  await press('Scan a code');
  await answer('A market abroad');
  await fill({ 'You pay': '100' });
  await read(/^1 HKD = 4\.358974 THB/);
  await lookAtBothSizes('amount abroad');
  // Fixing what the market gets turns the calculation round: 1000 THB at 4.358974 THB for 1 HKD
  // costs HKD 229.41. Next is disabled right after the change, so the test reads the rate before
  // it goes on.
  await fill({ 'They get': '1000' });
  expect(await button('Next').isDisabled()).toBe(true);
  await read(/^1 HKD = 4\.358974 THB/);
  await press('Next');
  await read('HKD 229.41');
  await tapRow(/^From/);
  await lookAtBothSizes('accounts');
  // Another currency of the paying account brings another rate: 1000 / 34 gives USD 29.41, the
  // amount expected in the books below.
  await answer(/^US Dollar Account/);
  await read(/^1 USD = 34 THB/);
  await pick(/^What is it for/, /^Shopping/);
  await lookAtBothSizes('review abroad');
  // The rate runs out before a one-time code is asked for. After closing the notice the customer
  // can pay from the same screen, with purpose and account still chosen.
  bank.trouble('qrPay/preprocess', new Refusal('QUOTE_ENDED', 'The rate has run out.'));
  await tap(pay());
  await heading('The exchange rate has run out').waitFor();
  await lookAtBothSizes('rate has run out');
  await press('Close');
  await tap(pay());
  await giveCodeByMessage();
  await press('Sign');
  await heading('Payment submitted').waitFor();
  await lookAtBothSizes('submitted');
  expect(paidTo('Lotus Night Market')).toEqual(['US Dollar Account: USD -29.41']);
  await press('Share');
  await read(/has sent THB\s1,000.00 to Lotus Night Market/);
  await press('Close');
  await press('Done');
  expect(unexpected(/REFUSED|NOT_SIGNED|UNKNOWN_CODE|QUOTE_ENDED/)).toEqual([]);
});

it('says why a payment was not made, and when nobody knows', async () => {
  await start({ market: 'ID', customer: 'demo' });
  await open();
  await takeWay('Scan and pay');
  // Here the answer to the consent is lost, not the consent itself: after OK the screen finds the
  // service switched on.
  bank.trouble('qrPay/customerConsentUpdate', 'lost');
  await press('Agree and switch on');
  await giveCodeByMessage();
  await read("We don't know whether this went through");
  await press('OK');
  await heading('Scan and pay is on').waitFor();
  await press('Open the camera');
  await answer("A restaurant's bill");
  await read(/Lantern/);
  await lookAtBothSizes('amount of a bill');
  await press('Next');
  await pick(/^What is it for/, /^Food/);
  // This refusal has a heading of its own and leads back to scanning, since trying the same payee
  // again wouldn't help.
  bank.trouble('qrPay/transfer', new Refusal('invalidAccountICL', 'The account is closed.'));
  await tap(pay());
  await giveCodeByMessage();
  await heading("This account can't be paid").waitFor();
  await lookAtBothSizes('failed');
  await press('Scan another code');

  await answer("A friend's phone");
  // Dots group the thousands and a comma starts the decimals here, so this is 1250000.50 in the
  // books.
  await fill({ Amount: '1.250.000,50' });
  await press('Next');
  await pick(/^What is it for/, /^Family/);
  // A reload before paying drops the scanned code and the form. The customer scans and fills in
  // everything again, and nothing has been booked by then.
  await page.reload();
  await answer("A friend's phone");
  await fill({ Amount: '1.250.000,50' });
  await press('Next');
  await pick(/^What is it for/, /^Family/);
  await tap(pay());
  await heading('Enter your one-time code').waitFor();
  await page.keyboard.press('Escape');
  // Set after the first question for a code was closed, so the loss strikes the attempt that is
  // carried through.
  bank.trouble('qrPay/transfer', 'lost');
  await tap(pay());
  await giveCodeByMessage();
  await read("We don't know whether this went through");
  await press('OK');
  // One entry shows that the lost payment was booked, and that the abandoned attempt before it was
  // not. The account's name is left open.
  expect(paidTo('Alex Morgan')).toEqual([expect.stringContaining(': IDR -1250000.50')]);
});
