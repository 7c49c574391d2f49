/** Cards paid by e-payment and by slip, by visitors and by customers, from their way in to their result. */
import { expect, it } from 'vitest';
import { customer } from '#stand-ins/bank/customer';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  balance,
  bank,
  button,
  changeRules,
  choose,
  chooseInLegacyMenu,
  complaints,
  field,
  fill,
  heading,
  look,
  open,
  openLegacyHome,
  page,
  press,
  read,
  start,
  tap,
  tapRow,
  title,
  wholeDocument,
} from '../support/journey';

/**
 * It is a function and not a value, so each call reads the picture that is on the page now. That
 * lets expect.poll call it again and again until the picture changes.
 */
const captcha = () => page.getByAltText('Letters and digits to copy').getAttribute('src');

/** Reads the picture as a program could, since it is only a stand-in's. */
async function copyCaptcha(): Promise<string> {
  // The picture is expected to be a data address: what follows the first comma is base64, here
  // decoded to SVG text. Without a picture or a comma the fallbacks give an empty string, so the
  // helper returns '' and doesn't throw.
  const source = (await captcha()) ?? '';
  const svg = Buffer.from(source.split(',')[1] ?? '', 'base64').toString();
  // Takes each single letter or digit that stands right before a closing text tag, in the order of
  // the SVG: K and then 7 in two text elements give "K7". A text element with two signs would not
  // match and would be left out.
  return [...svg.matchAll(/>(\w)<\/text>/g)].map(([, sign]) => sign).join('');
}

/**
 * The rule is changed between start and open, so that it already applies when the sign-on page
 * loads. The visitors' tests all come in this way.
 */
async function openSignOnPage(): Promise<void> {
  await start();
  await changeRules({ isTouchIDEligible: 'false' });
  await open('QVRWEB/ktcoreindex?locale=en#signon');
}

it('lets a visitor scan the bill of his card, and pay it from another bank', async () => {
  await openSignOnPage();
  // Gives the customer a known number, so that the test can type one that differs from it and then
  // the same one in a small letter.
  Object.assign(bank.customer(), { taxNumber: 'A123456789' });
  await button('E-payment').waitFor();
  await look('sign-on page');
  await press('E-payment');
  await title('E-payment').waitFor();
  await look('choice');
  await tapRow('Scan the bill');
  await read('Card number');
  // Polled, because the label "Card number" can be there before the scanned amount is filled in.
  // The field shows a decimal comma, while the balances in the books have a point.
  await expect.poll(() => field('Amount').inputValue()).toBe('250,75');
  await tap(page.getByRole('combobox', { name: 'Bank' }));
  await fill({ 'Name of the bank': 'fern' });
  await press('Search');
  await answer(/Fernhill/);
  await fill({ 'Account number': '40817500318', 'National ID': '7654321' });
  await look('input of a visitor');
  await press('Continue');
  await read("These details don't match our records.");
  // The bank holds the number with a capital A. The small one has to be accepted, so the match
  // must not depend on case.
  await fill({ 'National ID': 'a123456789' });
  await press('Continue');
  await title('Check and confirm').waitFor();
  await look('recap of a visitor');
  await fill({ 'Characters in the picture': 'wrong' });
  await press('Pay now');
  await read('These are not the characters in the picture.');
  await look('wrong characters');
  // The old picture is remembered before another is asked for. Without the wait for a different
  // one, copyCaptcha could read the characters of the picture that is being replaced.
  const earlier = await captcha();
  await press('Show other characters');
  await expect.poll(captcha).not.toBe(earlier);
  // The characters are typed in small letters whatever the picture shows, so the comparison has to
  // ignore case too.
  await fill({ 'Characters in the picture': (await copyCaptcha()).toLowerCase() });
  // Two quick clicks must make one payment. The card owed 28430.20 and the bill is 250.75, which
  // leaves -28179.45; a second payment would leave -27928.70.
  await button('Pay now').dblclick();
  await read('Your payment is on its way.');
  await look('paid by a visitor');
  expect(balance('Platinum Card')).toBe('-28179.45');
  // The number as the bank holds it must not turn up in the document once the payment is made.
  expect(await wholeDocument()).not.toContain(bank.customer().taxNumber);
  await press('Done');
  await title('Sign On').waitFor();
  expect(complaints).toEqual([]);
});

it('lets a customer pay what he owes on a card, once, and says so when it is not known', async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  // It doesn't say which cards and accounts he has.
  bank.trouble('epayManualInput', 'bare');
  await chooseInLegacyMenu('E-payment');
  // In some markets a bill has a bar code for the card, and one for the amount.
  await page.evaluate("KT.getGnmBarCodeContent().content.scanBarCode2Label1 = 'Amount'");
  await press('Scan the bill');
  await expect.poll(() => field('Amount').inputValue()).toBe('250,75');
  expect(await field('Card').inputValue()).toContain('Platinum');
  // Choosing a card proposes what is owed on it, in place of the scanned amount: 2.975,00 for this
  // card and 28.430,20 for the other. The points in the patterns match any one character, so they
  // don't insist on the separator.
  await choose('Card', /Cashback/);
  expect(await field('Amount').inputValue()).toMatch(/^2.975,00$/);
  await choose('Card', /Platinum/);
  expect(await field('Amount').inputValue()).toMatch(/^28.430,20$/);
  await choose('From', /another bank/);
  await tap(page.getByRole('combobox', { name: 'Bank' }));
  await fill({ 'Name of the bank': 'fern' });
  await press('Search');
  await answer(/Fernhill/);
  await look('from another bank');
  await choose('From', /Everyday/);
  await fill({ Amount: '1.234,50' });
  // An amount that he typed himself outlives a change of card, unlike a proposed one. The books
  // show it below: 1234.50 is paid, not the 2975.00 that is owed on this card.
  await choose('Card', /Cashback/);
  await look('input of a customer');
  await press('Continue');
  await title('Check and confirm').waitFor();
  await read(/Everyday/);
  await press('Cancel');
  await look('cancel');
  // "No" leaves him at the recap, where the password is asked for next.
  await press('No');
  await fill({ 'Your password, to confirm': 'harbour1' });
  await press('Pay now');
  await read('This is not your password');
  await fill({ 'Your password, to confirm': customer.password });
  const similar = { details: { transID: 'similarPayment' } };
  // Set just before the press, so that it meets this payment. Nothing lifts it afterwards, yet
  // "Pay again" goes through.
  bank.trouble('epayManualInput', new Refusal('SIMILAR_PAYMENT', 'You have paid as much today.', similar));
  await button('Pay now').dblclick();
  await read('You have paid as much today.');
  await press('Pay again');
  await read('Your payment is on its way.');
  // Neither the double click, the refusal nor the repeat may pay twice: -2975.00 and 1234.50 make
  // -1740.50 on the card.
  expect([balance('Cashback Card'), balance('Everyday Account')]).toEqual(['-1740.50', '83016.25']);

  await press('Pay another card');
  await choose('Card', /Cashback/);
  await choose('From', /Everyday/);
  await press('Continue');
  await fill({ 'Your password, to confirm': customer.password });
  // The payment is made but its answer doesn't arrive, so the page may claim neither success nor
  // failure. No amount was typed, so the proposed 1740.50 is paid: the card ends at 0.00, and the
  // account goes from 83016.25 to 81275.75.
  bank.trouble('epayManualInput', 'lost');
  await press('Pay now');
  await read("We don't know whether this went through");
  await press('Ok');
  await heading('Your accounts').waitFor();
  await read(/81.275,75/);
  expect(balance('Cashback Card')).toBe('0.00');
});

it('lets a visitor enter the amount of his slip where the bank does not list what is due', async () => {
  await openSignOnPage();
  await press('Payment slip');
  const card = bank.customer().books.accounts('card')[0];
  await fill({ 'Card number': card?.number ?? '' });
  await fill({
    'Security code': '123',
    'National ID': bank.customer().taxNumber,
    'Date of birth': bank.customer().bornOn,
  });
  // Set before the amount is touched, since opening that field is what asks the bank. With a bare
  // answer there is nothing to choose from, and the field becomes a text box.
  bank.trouble('paySlipGeneration', 'bare');
  await tap(page.getByRole('combobox', { name: 'Amount' }));
  await page.getByRole('textbox', { name: 'Amount' }).fill('28430,2');
  await press('Show the bar code');
  // The last seven digits are the amount in cents: 28430,2 is read as 28430.20 and gives 2843020.
  // One decimal must count as tenths.
  await read('9010 0202 6009 3000 2843 020');
});

it('makes a slip for a visitor who shows that he holds the card, and for a customer', async () => {
  await openSignOnPage();
  await press('Payment slip');
  await title('Payment slip').waitFor();
  await look('slip of a visitor, empty');
  const card = bank.customer().books.accounts('card')[0];
  await fill({ 'Card number': card?.number ?? '' });
  await fill({
    'Security code': '123',
    'National ID': bank.customer().taxNumber,
    'Date of birth': '1985-04-13',
  });
  // His details are checked when he opens the amounts, not when he asks for the bar code. The date
  // of birth above is a wrong one, so no amounts are offered until it is corrected.
  await tap(page.getByRole('combobox', { name: 'Amount' }));
  await read("These details don't match our records.");
  await fill({ 'Date of birth': bank.customer().bornOn });
  await choose('Amount', /All that you owe/);
  await look('slip of a visitor');
  await press('Show the bar code');
  await page.getByAltText('Bar code').waitFor();
  await look('bar code');
  // The same digits as in the test where the amount is typed by hand, since all that he owes is
  // 28430.20.
  await read('9010 0202 6009 3000 2843 020');
  await press('Save the picture');
  await read(/among the photos/);
  await tapRow('Payment slip');
  await look('menu of a visitor');
  await answer('E-payment');
  await tapRow('Enter the details');
  await press('Back');
  // Waits for the choice to be back before the next "Back", which could otherwise fall on the page
  // that is being left.
  await page.getByRole('button', { name: 'Enter the details' }).waitFor();
  await press('Back');
  await title('Sign On').waitFor();

  // The visitor signs on in the same run, so the customer's slip starts from a page that has
  // already served a visitor.
  await fill({ 'User ID': customer.userId, Password: customer.password });
  await press('Sign On');
  await read('Hello, ');
  await chooseInLegacyMenu('Payment slip');
  await choose('Card', /Platinum/);
  await press('Choose from what is due');
  await look('what is due');
  await answer(/The least/);
  expect(await field('Amount').inputValue()).toBe('712,04');
  // One cent above the limit of 50.000. Filling leaves the cursor in the field, so the blur is
  // what tells the page that he has finished typing.
  await fill({ Amount: '50000,01' });
  await field('Amount').blur();
  await read(/Please enter no more than 50.000/);
  await fill({ Amount: '1234,5', 'Your password, to confirm': customer.password });
  await look('slip of a customer');
  await press('Show the bar code');
  // A smaller amount is padded with a zero in front to keep seven digits: 1234,5 becomes 0123450.
  await read('9010 0202 6009 3000 0123 450');
  await press('Done');
  await heading('Your accounts').waitFor();
  expect(complaints).toEqual([]);
});
