/** Credit for a mobile phone: one that is saved, one that is typed, one that is new. */
import { expect, it } from 'vitest';
import { customer } from '#stand-ins/bank/customer';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { cardPrint } from '#stand-ins/bank/books/card-print';
import {
  bank,
  button,
  choose,
  complaints,
  dialog,
  field,
  fill,
  leaveOut,
  look,
  open,
  page,
  press,
  read,
  start,
  takeWay,
  tap,
  title,
  type,
} from '../support/journey';

/**
 * Takes the first posting of the first current account as the latest one. Without an account or a
 * posting it gives "undefined undefined", so an expectation fails with a readable text instead of
 * the helper throwing.
 */
const latest = () => {
  const { books } = bank.customer();
  const [account] = books.accounts('current');
  const [posting] = account ? books.postings(account) : [];
  return `${posting?.description} ${posting?.amount.toFixed(2)}`;
};

const acceptTerms = () => tap(page.getByText('I accept the terms and conditions'));

/**
 * The first press on Pay now brings up the question for the PIN. The helper stops with the PIN
 * typed in, and the caller makes the second press, so trouble can be set or a picture taken in
 * between.
 */
async function pay(): Promise<void> {
  await press('Continue');
  await title('Check and confirm').waitFor();
  await press('Pay now');
  await fill({ PIN: cardPrint.pin });
}

it('tops up a phone that is saved, and once more if the customer wants that', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Top up a phone');
  await choose('From', /Everyday/);
  // The form is fetched when a phone is chosen, so the refusal hits that step. Accepting the terms
  // alone must not enable Continue; choosing the same phone again fetches the form once more.
  bank.trouble('mtuSetUp', 'refusal');
  await choose('Phone', /Family phone/);
  await read('We cannot do this for you at present.');
  await acceptTerms();
  expect(await button('Continue').isEnabled()).toBe(false);
  await choose('Phone', /Family phone/);
  await choose('Amount', /650/);
  await fill({ 'Tell somebody by e-mail': 'lee@example.com' });
  await look('top-up');
  await pay();
  await look('pin');
  // Set after the PIN is typed, to strike the payment itself. The PIN has to be typed again after
  // the refusal, but the rest of the payment is kept.
  bank.trouble('mtuSetUp', 'refusal');
  await press('Pay now');
  await read('We cannot do this for you at present.');
  await look('refused');
  await fill({ PIN: cardPrint.pin });
  await press('Pay now');
  await read('The credit is on its way to the phone.');
  await read('lee@example.com');
  await look('done');
  expect(latest()).toBe('Top-up 5550163 -650.00');
  // The phone is among the saved ones already, so there is nothing to offer.
  expect(await button('Save this phone').count()).toBe(0);

  await press('Top up another phone');
  // Both rounds repeat the top-up just made, with the same phone and amount, which makes the bank
  // ask whether it is meant. Cancel leads back to a form that is filled in from the start; Pay
  // again sends the second payment.
  for (const answer of ['Cancel', 'Pay again']) {
    await choose('From', /Everyday/);
    await choose('Phone', /Family phone/);
    await choose('Amount', /650/);
    await acceptTerms();
    await pay();
    await press('Pay now');
    await read('Is this a second payment?');
    await press(answer);
  }
  await read('The credit is on its way to the phone.');
  expect(complaints).toEqual([]);
});

it('tops up a phone that is typed, and saves that one and another', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Top up a phone');
  await choose('From', /Everyday/);
  await choose('Phone', /Another number/);
  await fill({ Name: 'Grandma' });
  await press('Take the number from your contacts');
  await tap(dialog().getByRole('button').first());
  await choose('Operator', /Skylark/);
  // One hundredth too much is enough for the limit to be named, once the field is left.
  await fill({ Amount: '5000,01' });
  await field('Amount').blur();
  await read('Please enter no more than');
  // The suggested amount works as a switch: the first press fills the field, and pressing it again
  // empties it.
  await press('500,00');
  expect(await field('Amount').inputValue()).toBe('500,00');
  await press('500,00');
  expect(await field('Amount').inputValue()).toBe('');
  await fill({ Amount: '250,50' });
  // Choosing the account again must not wipe the amount typed for this phone.
  await choose('From', /Everyday/);
  expect(await field('Amount').inputValue()).toBe('250,50');
  await acceptTerms();
  await look('another number');
  await pay();
  await press('Pay now');
  await press('Save this phone');
  // The name typed at the beginning is offered when saving, although the payment lies in between.
  expect(await field('What you call this phone').inputValue()).toBe('Grandma');
  await press('Save');
  await read('The phone has been saved.');
  expect(latest()).toMatch(/-250.50$/);

  await press('Top up another phone');
  await choose('From', /Everyday/);
  // Choosing a saved phone first makes sure that its details don't get in the way of the new one.
  await choose('Phone', /Family phone/);
  await choose('Phone', /Save a new phone/);
  await choose('Operator', /Bluebell/);
  await fill({ 'Phone number': '5550199', 'What you call this phone': 'Office' });
  await look('new phone');
  await press('Continue');
  await type({ 'Enter One-Time Password': codeByMessage });
  await press('Continue');
  await title('Top up a phone').waitFor();
  // Saving returns to the top-up with the new phone chosen, so the customer needn't look for it.
  expect(await field('Phone').inputValue()).toBe('Office');
  // Family phone was there before; Grandma and Office have been saved in this test, which makes
  // three.
  expect(bank.customer().books.payees.filter(({ kind }) => kind === 'topUp')).toHaveLength(3);
  expect(complaints).toEqual([]);
});

it('asks for the number at once where customers keep no phones', async () => {
  await start({ signedOn: true, market: 'SG' });
  // Without a card, he has no PIN to prove who he is.
  for (const card of bank.customer().books.debitCards) card.status = 'closed';
  await open();
  await takeWay('Top up a phone');
  await choose('From', /Everyday/);
  await fill({ 'Phone number': '5550163' });
  await choose('Operator', /Skylark/);
  await press('25.00');
  await acceptTerms();
  await look('number only');
  // Nothing has to be entered again after a lost answer.
  bank.trouble('mtuSetUp', 'lost');
  // The first press gets no answer. The second one goes on with the same entries, and as there is
  // no card the password is asked for in place of the PIN.
  await press('Continue');
  await read('We got no answer.');
  await press('OK');
  await press('Continue');
  await fill({ 'Your password, to confirm': 'harbour1' });
  await press('Pay now');
  // A wrong password is refused on the same screen and pays nothing; the right one can follow at
  // once.
  await read('This is not your password');
  await fill({ 'Your password, to confirm': customer.password });
  await press('Pay now');
  await read('The credit is on its way to the phone.');
  expect(latest()).toBe('Top-up 5550163 -25.00');
  expect(await button('Save this phone').count()).toBe(0);
  // The lost answer leaves one network error behind, which is expected here; a second complaint
  // would fail the test.
  expect(complaints).toEqual([expect.stringContaining('net::ERR')]);
});

it('tops up a phone that is saved also where the bank leaves out by what it knows that', async () => {
  await start({ signedOn: true });
  await open();
  // Has to be in place before a phone is chosen, since choosing brings the answer that lacks the
  // field.
  await leaveOut(/mtuSetUp\.action/, 'payeeId');
  await takeWay('Top up a phone');
  await choose('From', /Everyday/);
  await choose('Phone', /Family phone/);
  // Without that field the choice of the saved phone still fills in its number, but operator and
  // amount are entered by hand.
  await choose('Operator', /Skylark/);
  expect(await field('Phone number').inputValue()).toBe('5550163');
  await fill({ Amount: '650' });
  await acceptTerms();
  await pay();
  await press('Pay now');
  await read('The credit is on its way to the phone.');
  expect(latest()).toBe('Top-up 5550163 -650.00');
  expect(complaints).toEqual([]);
});

it('tops up a number that is typed where the bank says nothing of the form', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Top up a phone');
  await choose('From', /Everyday/);
  bank.trouble('mtuSetUp', 'bare');
  await choose('Phone', /Another number/);
  // Waiting for this field makes sure that the bare answer has been dealt with before the next
  // line changes what later answers leave out.
  await field('Operator').waitFor();
  // Now it has a form, but not a field on it that could be shown.
  await leaveOut(/mtuSetUp\.action/, 'fieldKey');
  await choose('Operator', /Skylark/);
  // The number is asked for under another label than in the tests above, and the top-up must still
  // reach the books in the same form.
  await fill({ 'Mobile number': '5550163', Amount: '650' });
  await acceptTerms();
  await pay();
  await press('Pay now');
  await read('The credit is on its way to the phone.');
  expect(latest()).toBe('Top-up 5550163 -650.00');
  expect(complaints).toEqual([]);
});
