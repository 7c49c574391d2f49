/** Money to people: from joining the service to changing what is planned, with the contacts, and a hold to lift. */
import { expect, it } from 'vitest';
import { membership } from '#stand-ins/bank/books/person-to-person';
import {
  answer,
  bank,
  button,
  choose,
  chooseInLegacyMenu,
  complaints,
  field,
  fill,
  leaveOut,
  look,
  open,
  openLegacyHome,
  page,
  passStepUp,
  press,
  read,
  row,
  start,
  takeWay,
  tap,
  title,
  watchRecord,
  turnTo,
} from '../support/journey';

/**
 * The name has to match exactly: otherwise "To" would also find a label that contains it, such as
 * "Sent to".
 */
const picked = (label: string) => page.getByRole('combobox', { name: label, exact: true });

/**
 * Reads the current accounts for this one counterpart. As the list is compared whole, a payment
 * sent twice would show as a second entry.
 */
const sent = () => {
  const { books } = bank.customer();
  return books
    .accounts('current')
    .flatMap((account) => books.postings(account))
    .filter(({ counterpart }) => counterpart === 'Alma Berg')
    .map(({ amount }) => amount.toFixed(2));
};

it('joins, adds a contact from the phone and sends money', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Send money to a person');
  await title('Send money to people').waitFor();
  // Joining is blocked until the terms are accepted; reading them is a separate step that returns
  // here.
  expect(await button('Join').isDisabled()).toBe(true);
  await press('Read the terms and conditions');
  await press('Back');
  await tap(page.getByText('I accept the terms and conditions'));
  await look('enrolment');
  await press('Join');

  await title('Send money').waitFor();
  await choose('To', /Somebody new/);
  await press('Take somebody from your phone');
  await answer('Alma Berg');
  await look('new contact');
  // The address taken from the phone is shown masked, with its first and last letter before the at
  // sign left readable.
  expect(await field('E-mail address').inputValue()).toBe('a•••••••g@example.com');
  await press('Save');
  await title('Send money').waitFor();
  await choose('From', /Everyday/);
  // The amount decides whether the sender's phone is asked for: not at 100, but at 1.234,50. Once
  // the amount falls to 90, the phone left empty must no longer block Continue, as it belongs to a
  // field that isn't asked for.
  await fill({ Amount: '100' });
  expect(await field('Your phone').count()).toBe(0);
  await fill({ Amount: '1.234,50' });
  await fill({ 'Your phone': '' });
  await fill({ Amount: '90' });
  await field('Amount').blur();
  expect(await button('Continue').isEnabled()).toBe(true);
  await fill({ Amount: '1.234,50' });
  await choose('Delivery', /Next day/);
  await look('set-up');
  await tap(picked('Message'));
  await press('Take one of ours');
  await answer(/Thank you/);
  await look('message');
  await press('Done');
  await press('Continue');
  await title('Check and confirm').waitFor();
  await look('review');
  // The refusal meets the first press and leaves the customer on the same screen. The second try
  // is a double click, which must pass one step-up and book the money once.
  bank.trouble('popmoneyquick', 'refusal');
  await press('Send now');
  await read('We cannot do this for you at present.');
  await button('Send now').dblclick();
  await passStepUp(page.getByText('The money is on its way.'));
  await look('done');
  expect(sent()).toEqual(['-1234.50']);

  await press('Done');
  await tap(row(/^Alma Berg/));
  await press('Edit');
  await fill({ 'E-mail address': 'alma@' });
  // The address is judged when the field is left, so the test has to move the focus away before
  // the message can appear.
  await field('E-mail address').blur();
  await read('Please check the e-mail address.');
  await fill({ 'E-mail address': 'alma@example.com' });
  await look('other address');
  await press('Save');
  // A new address for an existing contact needs a step-up, unlike the new name given to a contact
  // in the next test. Afterwards the address is masked again: alma becomes a••a.
  await passStepUp(page.getByText('Your changes have been saved.'));
  await read('a••a@example.com');
  await press('Back');
  await turnTo('Planned');
  await read('There is nothing here yet.');
  await look('nothing planned');
  await press('Back');
  expect(complaints).toEqual([]);
});

it('plans money, changes it, and keeps the contacts', async () => {
  await start({ customer: 'demo-wealth' });
  await openLegacyHome();
  // It doesn't say how the service knows him.
  bank.trouble('initPopFullService', 'bare');
  await chooseInLegacyMenu('Send money to a person');
  await read('Dinner');
  await look('activity');
  await press('Contacts');
  await look('contacts');
  await tap(row(/^Kim Harper/));
  await look('contact');
  // Looks the contact up anew at each call, so the comparison after saving sees what the bank
  // holds then.
  const kim = () =>
    membership(bank.customer('demo-wealth')).contacts.find(({ lastName }) => lastName === 'Harper');
  // Kept from before the edit: changing the name must not overwrite the addresses and accounts,
  // even though the screen sends the contact back.
  const { emails, accounts } = kim() ?? {};
  await press('Edit contact');
  await fill({ 'What you call this contact': 'Kimmy' });
  await press('Save');
  await tap(row(/^Kim Harper/));
  expect(kim()).toMatchObject({ nickName: 'Kimmy', emails, accounts });
  await press('Send money');
  // Whoever has just been added gets it, and nobody who was chosen before.
  await choose('To', /Somebody new/);
  await fill({ 'First name': 'Ida', 'Last name': 'Moe', 'E-mail address': 'ida@example.com' });
  await press('Save');
  // The new contact is filled in some time after Save, so the value is polled instead of being
  // read once.
  await expect.poll(() => picked('To').inputValue()).toBe('Ida Moe');
  await choose('To', /Kim Harper/);
  await fill({ Amount: '250' });
  await choose('Sent to', /0451/);
  await choose('From', /Everyday/);
  await tap(picked('Message'));
  // The choice of addresses is reached from the focused field. Focus goes back there after the
  // answer and on to the subject, so the picture shows the field after it was left.
  await field('E-mail address').focus();
  await press("Choose one of the contact's addresses");
  await answer(/harper.example.com/);
  await field('E-mail address').focus();
  await field('Subject').focus();
  await look('message to an address');
  await press('Done');
  await tap(picked('Date'));
  // The 15th of next month lies in the future on whatever day the test runs, which makes this a
  // planned payment and not one sent at once.
  await press('Next month');
  await answer(/^15 /);
  await press('Continue');
  await press('Plan the payment');
  await passStepUp(page.getByText(/^We send the money on/));
  // A map gives its values in the order they were added, so the last one is the payment just
  // planned. Its letter must carry the full address that was chosen.
  const [planned] = [...membership(bank.customer('demo-wealth')).payments.values()].slice(-1);
  expect(planned?.letter?.to).toBe('kim@harper.example.com');
  await press('Done');
  await tap(row(/^Kim Harper.*250,00/));
  await look('planned');
  // The watch has to start before the edit, as it reports which fields of the planned payment have
  // changed since.
  const changed = watchRecord(() => [...membership(bank.customer('demo-wealth')).payments.values()].at(-1));
  // It repeats only a part of the payment.
  await leaveOut(/popmoney\.action/, 'paymentInfo');
  await press('Edit');
  await fill({ Amount: '300' });
  await look('planned, edited');
  await press('Continue');
  await press('Save the change');
  await passStepUp(page.getByText('Your payment has been changed.'));
  // Although the bank's answer left out a part of the payment, saving must change the amount and
  // nothing else.
  expect(changed()).toEqual(['amount']);
  const { scheduled } = bank.customer('demo-wealth').books;
  // One entry of 300.00 shows that the planned payment was replaced; the 250.00 is gone and no
  // second one stands beside it.
  expect(scheduled.filter(({ to }) => to === 'Kim Harper').map(({ amount }) => amount.toFixed(2))).toEqual([
    '300.00',
  ]);

  await press('Done');
  await press('Contacts');
  await press('Add a contact');
  // This address belongs to another contact, so saving is refused. The rest of the form stays,
  // bank account included, and a new address is enough to save it.
  await fill({ 'First name': 'Noa', 'Last name': 'Lund', 'E-mail address': 'yusuf.demir@example.com' });
  await tap(picked('Bank account (optional)'));
  // The account number is typed with a hyphen and a space, as people copy it, and is accepted so.
  await fill({ 'Routing number': '204410', 'Account number': '4081-7220 45' });
  await choose('Type of account', 'Savings');
  await look('account');
  await press('Done');
  await press('Save');
  await read('You have a contact with this e-mail address already.');
  await fill({ 'E-mail address': 'noa@example.com' });
  await press('Save');
  await read('The contact has been added.');
  await tap(row(/^Noa Lund/));
  await press('Delete');
  await look('deletion');
  await answer('Delete');
  await read('The contact has been deleted.');
  expect(await row(/^Noa Lund/).count()).toBe(0);
  expect(complaints).toEqual([]);
});

it('lifts a hold', async () => {
  await start({ customer: 'demo-services' });
  await openLegacyHome();
  await chooseInLegacyMenu('Send money to a person');
  await read('Sending money is on hold for your safety.');
  // The hold keeps the button disabled. The step-up below waits for the same button to come back
  // as the sign that the hold is lifted.
  expect(await button('Send money').isDisabled()).toBe(true);
  await look('hold');
  await press("Show that it's you");
  await tap(row(/^Home/));
  await look('code');
  await press('Send the code');
  await passStepUp(button('Send money'));
  // It doesn't say from where and to whom he can send it.
  bank.trouble('popmoneyquick', 'bare');
  await press('Send money');
  await title('Send money').waitFor();
  // Leaving a begun payment asks first; the customer has to confirm before the overview returns.
  await press('Back');
  await press('Yes, stop');
  await title('Send money to people').waitFor();
  expect(complaints).toEqual([]);
});

it('says who cannot join', async () => {
  await start({ customer: 'demo-cards' });
  await openLegacyHome();
  await chooseInLegacyMenu('Send money to a person');
  // The refusal to join comes instead of the enrolment, with a way back to the accounts, and it
  // must not leave complaints behind.
  await read(/^To send money to a person you need/);
  await look('not for cards');
  await press('Back to your accounts');
  await read('Hello, ');
  expect(complaints).toEqual([]);
});
