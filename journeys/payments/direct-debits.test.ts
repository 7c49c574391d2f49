/*
 * Walks a Hong Kong customer through direct debits, from setting one up to accepting, changing,
 * cancelling and reactivating one, and holds what the pages say against the mandates in the bank's
 * books. Each test starts the app anew, so none builds on what another has left. The books are
 * read afresh at each call of inBook(), which therefore comes after the page has shown the
 * outcome. A trouble is set shortly before the request that it is to hit, and several tests then
 * repeat the step to see it succeed.
 */
import { expect, it } from 'vitest';
import { type Mandate, mandatesOf, stateOf } from '#stand-ins/bank/books/mandates';
import { marketNamed } from '#stand-ins/bank/markets';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  fill,
  giveCodeByMessage,
  heading,
  homeSheet,
  look,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  start,
  takeWay,
  tapRow,
  title,
  unexpected,
  watchRecord,
} from '../support/journey';

/** As every reader of the bank's book finds it. */
const isOfSchool = ({ creditor }: Mandate) => creditor.name === 'Willow Lane School';
/**
 * Writes each mandate of this payee as one line, such as "active 1234.50 per month". Without a
 * mandate the list is empty, and a duplicate would give a second line, so the comparisons below
 * also prove that there is just one.
 */
const inBook = (name: string) => {
  const mandates = mandatesOf({ customer: bank.customer(), market: marketNamed('HK') });
  return mandates
    .filter(({ creditor }) => creditor.name === name)
    .map((mandate) => `${stateOf(mandate)} ${mandate.terms.limit.toFixed(2)} per ${mandate.terms.per}`);
};

it('lets a company and somebody with a bank account collect money', async () => {
  // With this signing rule the customer signs on his phone after the code. The tests without it go
  // straight from the code to the result.
  await start({ market: 'HK', customer: 'demo', signingRule: 'Y' });
  await open();
  await takeWay('Direct debits');
  await title('Direct debits').waitFor();
  await lookAtBothSizes('direct debits');
  await press('Set up a direct debit');
  await look('who collects');
  await answer(/^A company/);
  await fill({ Search: 'clearline' });
  await look('companies');
  await press('Clearline Telecom');
  // One foreign part spoils the whole reference, although the digits after it would do by
  // themselves.
  await fill({ 'Your reference with the payee': '電話 5550163' });
  await read('Please use English letters, digits and punctuation only.');
  await fill({ 'Your reference with the payee': '5550163' });
  await look('reference');
  await press('Continue');
  await fill({ 'The most that may be collected': '1,234.50' });
  // Changes what the limit is counted by. The second direct debit below leaves this row alone and
  // ends up as "per payment".
  await tapRow(/^This amount holds/);
  await answer('For each month');
  await lookAtBothSizes('review');
  await press('Confirm');
  await giveCodeByMessage();
  // The code was right, but without the signature nothing may be set up.
  await press('Refuse');
  await heading("Your direct debit isn't set up").waitFor();
  await read("You haven't signed it, so nothing has changed.");
  await look('not set up');
  // The entries must still be there, as Confirm follows at once. The code is asked for again,
  // because the one given before belonged to the refused try.
  await press('Back to my entries');
  await press('Confirm');
  await giveCodeByMessage();
  await press('Sign');
  await heading('Your direct debit is set up').waitFor();
  await look('set up');
  // A single line: the try that wasn't signed has left nothing in the book.
  expect(inBook('Clearline Telecom')).toEqual(['active 1234.50 per month']);

  // Back from the result nothing is sent again: the list shows.
  await page.goBack();
  await read(/Clearline Telecom/);
  await press('Set up a direct debit');
  await answer(/^Someone else/);
  await fill({ 'Name of the payee': 'Kim Harper', 'Account number': '4081 7220-451' });
  await fill({ 'Your reference with the payee': 'Flat 12' });
  await tapRow(/^Bank/);
  await answer('Market Street Bank');
  await lookAtBothSizes('bank details');
  await press('Continue');
  await fill({ 'The most that may be collected': '900' });
  await press('Confirm');
  // Loses the answer while the order is carried out. The page can't know that and must say so,
  // whereas the book shows the mandate as active.
  bank.trouble('eddaServices/setUpInstruction', 'lost');
  await giveCodeByMessage();
  await press('Sign');
  await read("We don't know whether this went through");
  await press('OK');
  await read(/Kim Harper/);
  expect(inBook('Kim Harper')).toEqual(['active 900.00 per payment']);
  // The unsigned try and the lost answer account for the complaints named in the pattern.
  expect(unexpected(/NOT_SIGNED|ERR_|no answer/)).toEqual([]);
});

it('accepts, changes, cancels and reactivates direct debits', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  await takeWay('Direct debits');
  await tapRow(/^Willow Lane School/);
  await read(/Willow Lane School asks to collect money/);
  await lookAtBothSizes('asked');
  await press('Accept');
  await giveCodeByMessage();
  await heading('You have accepted the direct debit').waitFor();
  await look('accepted');
  await press('Done');

  await tapRow(/^Willow Lane School/);
  // Starts to watch once the acceptance is over, so that what it changed doesn't count. Afterwards
  // changed() names the terms that differ, and a change of the amount may touch the limit alone.
  const changed = watchRecord(
    () => mandatesOf({ customer: bank.customer(), market: bank.market }).find(isOfSchool)?.terms,
  );
  await press('Change');
  await fill({ 'The most that may be collected': '8,500' });
  await look('change');
  // A refusal with its own code, so the page can give the reason instead of a general message.
  bank.trouble('eddaServices/editInstruction', new Refusal('DUPLICATE_RECORD', ''));
  await press('Save');
  await giveCodeByMessage();
  await heading('There is such a direct debit already').waitFor();
  await look('not changed');
  await press('Back to my changes');
  // Saved without filling anything in again: the 8500.00 found in the book shows that the entry
  // outlived the refusal.
  await press('Save');
  await giveCodeByMessage();
  await heading('Your changes are saved').waitFor();
  expect(inBook('Willow Lane School')).toEqual(['active 8500.00 per month']);
  expect(changed()).toEqual(['limit']);
  // Going back from the result leads to the direct debit, which must show the new limit and not
  // the one it was opened with.
  await page.goBack();
  await read(/8,500\.00/);
  await press('Cancel the direct debit');
  await look('cancel');
  await press('Yes');
  await giveCodeByMessage();
  await heading('The direct debit is cancelled').waitFor();
  await press('Done');

  // The pattern asks for the word Cancelled, so the tap waits for a list that knows of the
  // cancellation.
  await tapRow(/^Willow Lane School.*Cancelled/);
  await read('You have cancelled this direct debit.');
  await look('cancelled');
  await press('Reactivate');
  await giveCodeByMessage();
  await heading('The direct debit is active again').waitFor();
  // The same mandate lives again with its changed limit; there is no second one beside it.
  expect(inBook('Willow Lane School')).toEqual(['active 8500.00 per month']);
  await press('Done');

  await press('Show more');
  await read(/Sailing course 1,/);
  await look('all');
  await press('Back');
  await homeSheet().waitFor();
  expect(unexpected(/DUPLICATE_RECORD/)).toEqual([]);
});

it('calls nothing set up that the customer has left', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  await takeWay('Direct debits');
  await press('Set up a direct debit');
  await answer(/^A company/);
  await press('Clearline Telecom');
  await fill({ 'Your reference with the payee': '90210077' });
  await press('Continue');
  await fill({ 'The most that may be collected': '900' });
  // The first try is refused, so a result has already been shown when the second is begun and
  // given up.
  bank.trouble('eddaServices/setUpInstruction', 'refusal');
  await press('Confirm');
  await giveCodeByMessage();
  await press('Back to my entries');
  await press('Confirm');
  await heading('Enter your one-time code').waitFor();
  // Leaves at the code, before the second order can go out.
  await page.keyboard.press('Escape');
  // The sheet has to be gone before the step forward, so that the two don't get in each other's
  // way.
  await heading('Enter your one-time code').waitFor({ state: 'hidden' });
  // Going forward could bring up a result for an order that was given up. The list must show
  // instead, and the book has no mandate for this payee.
  await page.goForward();
  await title('Direct debits').waitFor();
  expect(inBook('Clearline Telecom')).toEqual([]);
});

it('offers none to who has no account for it', async () => {
  await start({ market: 'HK', customer: 'demo-cards' });
  await open();
  await takeWay('Direct debits');
  await read('Nobody collects money from your accounts.');
  await read('You have no account that can pay by direct debit.');
  // Looked for after both texts have come, since count() doesn't wait and would also find 0 on an
  // empty page.
  expect(await button('Set up a direct debit').count()).toBe(0);
  await look('none');
});

it('asks for the accounts again, and begins anew after a reload', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  await takeWay('Direct debits');
  await press('Set up a direct debit');
  await answer(/^A company/);
  await press('City Power');
  await fill({ 'Your reference with the payee': '880214467' });
  // Set just before Continue, the step that needs the accounts. "Try again" then gets them without
  // a return to the entries.
  bank.trouble('eddaServices/ListOfAccounts', 'fault');
  await press('Continue');
  await read("We couldn't load your accounts.");
  await press('Try again');
  await read(/Everyday Account/);
  // Reloaded halfway through: the payee and the reference are gone, so the customer is put back at
  // the list and not into a form half filled.
  await page.reload();
  await title('Direct debits').waitFor();
});
