/** A customer lets others collect money from his account, and ends that again. */
import { expect, it } from 'vitest';
import { addDays, showDay, today } from '#base/days';
import { mandatesOf, stateOf } from '#stand-ins/bank/books/mandates';
import { marketNamed } from '#stand-ins/bank/markets';
import {
  answer,
  answerFirst,
  bank,
  button,
  dialog,
  fill,
  giveCodeByMessage,
  homeSheet,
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
  unexpected,
} from '../support/journey';

/** As every reader of the bank's book finds it. */
const inBook = (name: string) =>
  mandatesOf({ customer: bank.customer(), market: marketNamed('HK') })
    .filter(({ creditor }) => creditor.name === name)
    .map((mandate) => [stateOf(mandate), mandate.terms.limit.toFixed(2), mandate.terms.lastDay]);

it('sets autopay up for a company and for an account at a bank', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  await takeWay('Autopay');
  await read('Waiting for your answer');
  await lookAtBothSizes('autopay');
  await press('Set up autopay');
  await lookAtBothSizes('who collects');
  // Set just before the tap whose request is to fail. The same tap after Close gets the companies,
  // so the trouble is over with one request.
  bank.trouble('payments/getMerchantListDetails', 'unheard');
  await tapRow(/^A company/);
  await title("We can't show the companies now").waitFor();
  await lookAtBothSizes('no companies');
  await answer('Close');
  await tapRow(/^A company/);
  await page.getByRole('searchbox').fill('clearline');
  // Waits until a company that doesn't match is gone, so the tap below falls on the filtered list.
  await page.getByText('Northside Heating').waitFor({ state: 'hidden' });
  await lookAtBothSizes('companies');
  await tapRow(/Clearline Telecom/);
  await title('Set up autopay').waitFor();
  // Two wrong entries at once, a reference in Chinese characters and a limit of 0. Next has to
  // stay shut until both are put right.
  await fill({ 'Your reference with the payee': '電話', 'The most per payment': '0' });
  await read('Please use English letters, digits and punctuation only.');
  await lookAtBothSizes('wrong entries');
  expect(await button('Next').isDisabled()).toBe(true);
  await fill({ 'Your reference with the payee': '5550163', 'The most per payment': '1,234.50' });
  await press('Next');
  await read('Until you cancel it');
  await lookAtBothSizes('review');
  await tapRow('Change how long it lasts');
  await tap(dialog().getByRole('switch'));
  await lookAtBothSizes('another end');
  // Closes without "Use this", so the switch just turned must be forgotten. Had it been kept, the
  // second turn below would switch it off again and no last day could be chosen.
  await press('Close');
  await dialog().waitFor({ state: 'hidden' });
  await tapRow('Change how long it lasts');
  await tap(dialog().getByRole('switch'));
  await tapRow(/^Last day/);
  // The day's button is named by its full date, here tomorrow's.
  await press(showDay(addDays(today(), 1), 'D MMMM YYYY'));
  await press('Set');
  await press('Use this');
  await read(showDay(addDays(today(), 1)));
  // An impatient double click must not order twice; the count of 1 below holds that.
  await button('Confirm').dblclick();
  await giveCodeByMessage();
  await title('Your autopay is set up').waitFor();
  await lookAtBothSizes('set up');
  expect(sent('eddaServices/setUpInstruction')).toBe(1);
  // The limit typed as 1,234.50 stands in the book as 1234.50, with tomorrow as the last day. A
  // second mandate for this company would add a row and fail the comparison.
  expect(inBook('Clearline Telecom')).toEqual([['active', '1234.50', addDays(today(), 1)]]);
  await press('Done');
  await read('Clearline Telecom');

  await press('Set up autopay');
  await tapRow(/^Someone else/);
  // The number is too short on purpose. The form lets it pass, and the bank refuses it after the
  // step-up.
  await fill({
    'Name of the payee': 'Kim Harper',
    'Account number': '4081',
    'The most per payment': '900',
  });
  await fill({ 'Your reference with the payee': 'Flat 12' });
  await tapRow(/^Bank/);
  await press('Show more');
  await lookAtBothSizes('banks');
  await tapRow(/Market Street Bank/);
  await tap(page.getByRole('switch'));
  // The switch asks for a last day and none is chosen yet, so the form isn't complete although the
  // other fields are filled.
  expect(await button('Next').isDisabled()).toBe(true);
  await tapRow(/^Last day/);
  await lookAtBothSizes('calendar');
  const lastDay = addDays(today(), 1);
  await press(showDay(lastDay, 'D MMMM YYYY'));
  await press('Set');
  await read(showDay(lastDay));
  await lookAtBothSizes('to an account');
  await press('Next');
  await press('Confirm');
  await passStepUp(page.getByText(/knows no account with this number/));
  await lookAtBothSizes('refused');
  await press('Close');
  await press('Back');
  // Just the number is entered anew. The name, limit, reference, bank and last day must have
  // outlived the refusal, or the check of the book below fails.
  await fill({ 'Account number': '4081 7220-451' });
  await press('Next');
  // It is the answer that gets lost, not the order: the customer reads that the outcome is
  // unknown, while the book already holds the mandate as active with 900.00.
  bank.trouble('eddaServices/setUpInstruction', 'lost');
  await press('Confirm');
  await passStepUp(page.getByText("We don't know whether this went through"));
  await press('OK');
  await read('Kim Harper');
  expect(inBook('Kim Harper')).toEqual([['active', '900.00', lastDay]]);
  // The pattern names the complaints that the troubles above bring about; beyond these there must
  // be none.
  expect(unexpected(/REFUSED|ERR_|no answer/)).toEqual([]);
});

it('deletes and rejects autopay, one after the other', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  await takeWay('Autopay');
  await tapRow(/^Willow Lane School/);
  await read(/Willow Lane School asks to collect money/);
  await lookAtBothSizes('asked');
  await press('Reject');
  await lookAtBothSizes('reject');
  await press('Yes, reject');
  await giveCodeByMessage();
  await title('The autopay is rejected').waitFor();
  await press('Done');
  expect(inBook('Willow Lane School')[0]?.[0]).toBe('rejected');

  // The reference belongs to the pattern, so the row is found by payee and reference together.
  await tapRow(/^Bluebell Internet.*5550163/);
  await read(/as soon as the payee's bank has agreed/);
  await read('The most in a month');
  await press('Delete');
  await press('Yes, delete');
  await passStepUp(title('The autopay is deleted'));
  await press('Done');
  expect(inBook('Bluebell Internet')[0]?.[0]).toBe('cancelled');

  await tapRow(/^City Power/);
  await press('Delete');
  // Set after the sheet has opened and before the answer, so the refusal meets the deletion
  // itself. The customer must read that nothing has changed.
  bank.trouble('eddaServices/deleteInstruction', 'refusal');
  await press('Yes, delete');
  await passStepUp(title('Your autopay is unchanged'));
  // The list is asked for anew: it may have changed elsewhere.
  await press('Done');
  await tapRow(/^City Power/);
  await press('Delete');
  // The second click may not send another deletion, which would find the autopay already
  // cancelled.
  await button('Yes, delete').dblclick();
  await passStepUp(title('The autopay is deleted'));
  await lookAtBothSizes('deleted');
  await press('Done');
  await read(/by themselves/);
  expect(inBook('City Power')[0]?.[0]).toBe('cancelled');
  await press('Back');
  await homeSheet().waitFor();
  expect(unexpected(/refus|REFUS/)).toEqual([]);
});

it('lists the Giro instructions of Singapore', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  bank.trouble('eddaServices/retrieveDirectDebitFulfillmentArrangementAuthorizationList', 'fault');
  await takeWay('Giro instructions');
  await title("We can't show your Giro instructions now").waitFor();
  // A record with nothing but a name and a state: the list has to cope with the other details left
  // out.
  const one = { creditorName: 'City Power', enrollmentStatus: 'AUTHORISED' };
  // Stands in for the bank at the next request alone. That is why the second visit below shows the
  // bank's own list, with the Lantern Bay Sailing Club in it.
  await answerFirst('**/retrieveDirectDebitFulfillmentArrangementAuthorizationList*', (route) =>
    route.fulfill({ json: { rs: { success: true, rsData: { authorizationList: [one] } } } }),
  );
  await press('Try again');
  await read('City Power');
  await press('Back');
  await homeSheet().waitFor();
  await takeWay('Giro instructions');
  await read(/Lantern Bay Sailing Club/);
  await lookAtBothSizes('giro');
  await press('Back');
  await homeSheet().waitFor();
});
