/** A customer looks up whom he pays, and pays people at other banks, saved or not. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  complaints,
  fill,
  giveCodeByMessage,
  lastRow,
  lookAtBothSizes,
  open,
  page,
  passStepUp,
  press,
  read,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
} from '../support/journey';

/**
 * What the bank itself has on record: the saved payees and the newest posting of the Everyday
 * Account. It is read at the moment of the call, so call it again after each payment. A missing
 * account throws, so that it isn't mistaken for an account without postings.
 */
function books() {
  const { books } = bank.customer();
  const everyday = books.accounts().find(({ name }) => name === 'Everyday Account');
  if (!everyday) throw new Error('The customer has lost his account');
  return { payees: books.payees, latest: books.postings(everyday)[0] };
}

/**
 * Fills the form for a new payee but sends nothing, so the caller decides whether to pay or to
 * save. The nickname is the first word of the name: Robin Marsh becomes Robin. The bank's name is
 * used as a pattern, so signs with a meaning in regular expressions would need escaping.
 */
async function enterPayee(name: string, bankName: string, number: string): Promise<void> {
  await tapRow(/^Bank/);
  await tapRow(new RegExp(bankName));
  await fill({ Name: name, Nickname: name.split(' ')[0] ?? '', 'Account number': number });
}

it('finds a payee on any page of the list, and pays him once', async () => {
  await start({ market: 'UK', customer: 'demo' });
  await open();
  await takeWay('Look up payees');
  await title('Payees').waitFor();
  await lookAtBothSizes('payees');
  await tapRow(/^Pay somebody at another bank/);
  await title('Pay somebody at another bank').waitFor();
  await press('Back');
  await fill({ 'Name, bank or number': 'lindqvist' });
  await read(/There are more to show/);
  // Two quick clicks must fetch the next page once. If it were added twice, Mira would stand in
  // the list two times, which the count below rules out.
  await button('Show more payees').dblclick();
  await lastRow(/^Mira/).waitFor();
  await lookAtBothSizes('found');
  expect(await page.getByRole('button', { name: /^Mira/ }).count()).toBe(1);
  await fill({ 'Name, bank or number': 'fernhill' });
  // The row goes by the nickname Rent, and the page behind it gives the full name. The posting
  // later carries the full name as well.
  await tapRow(/^Rent/);
  await read('Elm Court Lettings');
  await lookAtBothSizes('payee');
  await answer('Pay');

  await title('How much do you want to pay?').waitFor();
  await fill({ Amount: '0.50' });
  // Fifty pence is under the least amount, and the form says so before anything is sent.
  await read('Please enter at least GBP 1.00.');
  await fill({ Amount: '1,234.50' });
  // The amount is good now, but Next waits for a purpose too.
  expect(await button('Next').isDisabled()).toBe(true);
  await tapRow(/^Purpose/);
  await lookAtBothSizes('purposes');
  // This Rent is a purpose and not the payee tapped earlier. It ends up as the description of the
  // posting.
  await tapRow(/^Rent/);
  await lookAtBothSizes('amount');
  await press('Next');
  await read('GBP 1,234.50');
  await lookAtBothSizes('review');
  await button('Pay').dblclick();
  await giveCodeByMessage();
  await read('Your money is on its way.');
  await lookAtBothSizes('paid');
  expect(sent('payments/externalDomesticAdhocTransfer')).toBe(1);
  expect(books().latest).toMatchObject({ counterpart: 'Elm Court Lettings', description: 'Rent' });
  // Money leaving the account is booked with a minus.
  expect(books().latest?.amount.toFixed(2)).toBe('-1234.50');
  await press('Done');
  await title('Payees').waitFor();
  expect(complaints).toEqual([]);
});

it('saves somebody new only once the customer has accepted what his bank says to the name', async () => {
  await start({ market: 'UK', customer: 'demo' });
  await open('?link=LUMORA_NEWPAYEE');
  await title('New payee').waitFor();
  expect(await button('Pay').isDisabled()).toBe(true);
  await enterPayee('Robin Marsh', 'Tidewater', '319');
  await press('Pay');
  // A number this short is turned down before any name is compared. The message names the field as
  // the form labels it, so the customer can find it.
  await read(/entered as "Account number"/);
  await press('Close');
  await fill({ 'Account number': '31926819' });
  await lookAtBothSizes('new payee');
  await press('Save for later');
  await read(/belongs to somebody else/);
  await lookAtBothSizes('another name');
  // Returns to the form with the number still filled in, so only the name and what goes with it
  // are entered anew. The same account then matches Ada Fenwick.
  await press('Back');
  await fill({ Name: 'Ada Fenwick', Nickname: 'Ada', "Payee's reference": 'INV 204' });
  await press('Save for later');
  await read('The name matches the account.');
  await read('INV 204');
  // Set after the name has matched, so it strikes the saving and not the check of the name.
  bank.trouble('payments/externalDomesticSavePayee', 'refusal');
  await press('Continue');
  await giveCodeByMessage();
  await title("This payee can't be taken").waitFor();
  await lookAtBothSizes('refused');
  await press('Close');
  // The details survive the refusal and can be sent again as they are. The trouble has been used
  // up by the first attempt, so this one succeeds.
  await press('Continue');
  await passStepUp(title('Your payee is saved'));
  await lookAtBothSizes('saved');
  expect(books().payees.at(-1)).toMatchObject({ name: 'Ada Fenwick', nickname: 'Ada', status: 'active' });

  await press('Pay now');
  // Going back from the amount must lead to the saved payee again, where Pay now is still on
  // offer, without saving him a second time.
  await press('Back');
  await press('Pay now');
  await tapRow(/^From/);
  await tapRow(/US Dollar Account/);
  await press('Choose');
  // The amount is given in what the payee receives, while the money comes from dollars. What it
  // costs him therefore depends on the rate, which must be there before he goes on.
  await fill({ 'They get': '50' });
  await tapRow(/^Purpose/);
  await tapRow(/^Goods/);
  await read(/It holds for/);
  await lookAtBothSizes('exchange');
  await press('Next');
  bank.trouble('payments/externalDomesticAdhocTransfer', 'lost');
  await press('Pay');
  await giveCodeByMessage();
  // The request went out but its answer was lost, so the page may claim neither that the money has
  // gone nor that it has not.
  await read(/We don't know whether/);
  await lookAtBothSizes('unknown');
});

it('pays somebody new, up to a limit, and saves him on the way', async () => {
  await start({ market: 'UK', customer: 'demo' });
  await open('?link=LUMORA_NEWPAYEE');
  await enterPayee('Oakfield', 'Market Street', '55779911');
  await tapRow(/^Account type/);
  await tapRow(/^Business/);
  await press('Pay');
  // Only part of the name was given, so this is neither a match nor somebody else. The customer
  // may go on, but has to say so.
  await read(/not quite that of the account's holder/);
  await press('Yes, go on with this payee');
  await fill({ Amount: '1,000.01' });
  await tapRow(/^Purpose/);
  await tapRow(/^Goods/);
  await press('Back');
  // The question comes again after going back, since the payee is confirmed anew. The amount and
  // the purpose must have been kept, because Next is pressed without filling them in.
  await press('Yes, go on with this payee');
  await press('Next');
  // A penny over 1,000 is too much for somebody new, though more than that went to a saved payee
  // in the first test. With 80 he gets through.
  await title('This is too much for a new payee').waitFor();
  await lookAtBothSizes('too much');
  await press('Close');
  await fill({ Amount: '80' });
  await tap(page.getByRole('switch', { name: 'Save this payee' }));
  await fill({ 'Save as': '' });
  expect(await button('Next').isDisabled()).toBe(true);
  await fill({ 'Save as': 'Joiner' });
  await lookAtBothSizes('amount for somebody new');
  await press('Next');
  await press('Pay');
  await passStepUp(page.getByText('Your money is on its way.'));
  expect(books().latest?.counterpart).toBe('Oakfield');
  // What is typed under Save as takes the place of the nickname given on the form, which was
  // Oakfield.
  expect(books().payees.at(-1)).toMatchObject({ nickname: 'Joiner', status: 'active' });
  await press('Make another payment');
  await fill({ 'Name, bank or number': 'oakfield' });
  await lookAtBothSizes('listing');
  // The search goes by the payee's name, while the row shows the nickname he was saved under.
  await lastRow(/^Joiner/).waitFor();
  expect(complaints).toEqual([]);
});
