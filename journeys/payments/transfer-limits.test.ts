/** How much can leave a customer's accounts in a day. */
import { expect, it } from 'vitest';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  bank,
  button,
  complaints,
  dialog,
  fill,
  giveCodeByMessage,
  homeSheet,
  look,
  open,
  page,
  passStepUp,
  press,
  read,
  refuseRepeat,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/** Others may mention it in their notes. */
const update = 'LimitMaintain/UpdatePaymentOrderProcedureTransactionCustomerLimit';

/** To this amount, up to the question whether it is meant. */
async function change(limit: string, amount: string): Promise<void> {
  // The name goes into the pattern unescaped and anchored at the start, so it must be what the
  // row's text begins with and hold no signs that mean something in a regular expression.
  await tapRow(new RegExp(`^${limit}`));
  await fill({ 'New daily limit': amount });
  await press('Save');
  // Stops with the question open and unanswered, so that a caller can still plant a refusal with
  // bank.trouble before it presses "Yes, confirm" itself.
  await button('Yes, confirm').waitFor();
}

it('changes a transfer limit behind a step-up, and says what speaks against another', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  await takeWay('Change transfer limits');
  await read(/Until you set your own limits/);
  await look('limits');
  await tapRow(/^Local transfers/);
  // 4000 lies below the FAST limit in force, so the form itself objects and keeps Save disabled.
  // 7,500 is accepted afterwards, its comma read as a thousands separator.
  await fill({ 'New daily limit': '4000' });
  await read("This can't be less than your FAST limit.");
  await look('too little');
  await button('Save disabled').waitFor();
  await fill({ 'New daily limit': '7,500' });
  await page.setViewportSize({ width: 320, height: 700 });
  await look('edit');
  await press('Save');
  await read('SGD 7,500', dialog());
  await look('question');
  await page.setViewportSize({ width: 390, height: 844 });
  // Two quick clicks must lead to one change: the updates counted below have to be 1, and one code
  // has to be enough.
  await button('Yes, confirm').dblclick();
  await giveCodeByMessage();
  await read('Local transfers: up to SGD 7,500 a day.');
  await look('changed');
  expect(sent(update)).toBe(1);
  await press('Done');
  await title('Manage transfer limits').waitFor();
  await read('SGD 7,500');
  // The sentence was there on arrival, so its absence shows that a single limit of the customer's
  // own is enough to take it away.
  expect(await page.getByText(/Until you set your own limits/).isVisible()).toBe(false);

  await tapRow(/^FAST transfers/);
  // 8000 is above the 7,500 just set for local transfers, so the form refuses it. The 7000 tried
  // next is below and passes the form, which lets the same message come from the refusal planted
  // at the bank.
  await fill({ 'New daily limit': '8000' });
  await read(/Please raise that one first/);
  await press('Cancel');
  await change('FAST transfers', '7000');
  bank.trouble(update, new Refusal('sublimitCheckFailed', ''));
  await press('Yes, confirm');
  await passStepUp(page.getByText(/Please raise that one first/));
  await look('refused');
  await press('Close');
  await press('Cancel');
  // No trouble is planted for this one. The bank refuses because the same limit was changed
  // earlier in this journey, so this step depends on the first change having gone through.
  await change('Local transfers', '9000');
  await press('Yes, confirm');
  await passStepUp(page.getByText(/This limit can't be changed again yet/));
  await title('Please wait until tomorrow').waitFor();
  await look('denied');
  await press('Okay');
  expect(unexpected(/sublimitCheckFailed|limitUnderCoolOffPeriod/)).toEqual([]);

  // It has just been changed, by the first of two requests.
  refuseRepeat(update, 'limitUnderCoolOffPeriod');
  await change('Bills and top-ups', '2000');
  await press('Yes, confirm');
  await passStepUp(page.getByText(/look at this setting again/));
  await look('nobody knows');
  await tap(dialog().last().getByRole('button').last());
  // The answer was a refusal, but the first of the two requests had done its work, so the new
  // limit has to show and not the old one.
  await read('SGD 2,000');
  await press('Back');
  await homeSheet().waitFor();
});

it('leads there from the managed payments and from the settings, and back', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Ways to pay');
  await press('Manage payments');
  await press('Yes, go on');
  await button('Transfer limits').waitFor();
  await look('manage payments');
  await press('Transfer limits');
  await title('Manage transfer limits').waitFor();
  await look('limits in another market');
  await press('Back');
  await button('Transfer limits').waitFor();

  // The same screen is now reached by three ways in turn, and Back has to return to where each
  // began: the managed payments, the home sheet or the settings.
  await takeWay('Change transfer limits');
  await title('Manage transfer limits').waitFor();
  await press('Back');
  await homeSheet().waitFor();
  await takeWay('Change transfer limits');
  await title('Manage transfer limits').waitFor();
  await takeWay('Profile and settings');
  await tapRow(/^Payments and transfers/);
  await tapRow(/^Transfer limits/);
  await title('Manage transfer limits').waitFor();
  await press('Back');
  await title('Payments and transfers').waitFor();
  expect(complaints).toEqual([]);
});

it('changes nothing for whoever shares an account', async () => {
  await start({ customer: 'demo-wealth' });
  await open('?link=LUMORA_LIMITMANAGE');
  await title("These limits can't be changed in the app").waitFor();
  await look('not alone');
  // Part of a path is enough for the count, so this covers the update and whatever else has
  // LimitMaintain in its path.
  expect(sent('LimitMaintain')).toBe(0);
  expect(complaints).toEqual([]);
});
