/** Payments by templates, quick transfers, and what the state wants. */
import { expect, it } from 'vitest';
import { customer } from '#stand-ins/bank/customer';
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
  start,
  takeWay,
  tap,
  tapRow,
  title,
  turnTo,
} from '../support/journey';

/**
 * Gives the bank's own balance with two decimals, such as "83016.25". An unknown name gives
 * undefined, so a misspelt account fails the check instead of passing as zero.
 */
function balance(name: string): string | undefined {
  const { books } = bank.customer();
  const account = books.accounts().find((one) => one.name === name);
  return account && books.balance(account).toFixed(2);
}

/**
 * From and To each have a "Next account" button. Looking inside the group with the label tells
 * them apart.
 */
const cards = (label: string) => page.getByRole('group', { name: label });
const nextAccount = (label: string) => tap(cards(label).getByRole('button', { name: 'Next account' }));

/**
 * Drags to the left across the card, 60 pixels below its top. On a card 400 wide the pointer goes
 * from 320 to 80. The three steps send moves in between, as a finger would. Without a box all
 * values are 0, and the pointer stays where it is.
 */
async function swipeAway(label: string): Promise<void> {
  const { x = 0, y = 0, width = 0 } = (await cards(label).boundingBox()) ?? {};
  await page.mouse.move(x + width * 0.8, y + 60);
  await page.mouse.down();
  await page.mouse.move(x + width * 0.2, y + 60, { steps: 3 });
  await page.mouse.up();
}

/** Waits until the step before has moved out of sight. */
async function arrive(name: string): Promise<void> {
  await title(name).waitFor();
  // While one step slides over another, both have a heading of the first level. The count is
  // polled until one is left, so that a press or a look doesn't meet the step that is leaving.
  await expect.poll(() => page.getByRole('heading', { level: 1 }).count()).toBe(1);
}

/** Passes the last look. */
async function confirm(action: string): Promise<void> {
  // The action is the name of the last button, which differs with the task: "Pay now", "Save the
  // template". The wait keeps the password from being typed before the review is there.
  await title('Check and confirm').waitFor();
  await fill({ 'Your password, to confirm': customer.password });
  await press(action);
}

// The balance is checked twice, so each payment on the way counts. One that is cancelled or sent
// twice by mistake would show in the sums.
it('pays by a template, makes a new one, and asks before it pays twice', async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  await chooseInLegacyMenu('Payment templates');
  await arrive('Payment templates');
  await look('landing');
  await press('Show all 4');
  await tapRow(/Piano lessons/);
  await arrive('Piano lessons');
  await look('template');
  await press('Pay');
  await button('Continue').waitFor();
  await arrive('Piano lessons');
  await look('pay');
  await fill({ Amount: '1.234,50' });
  await press('Continue');
  await arrive('Check and confirm');
  await look('pay, review');
  // A wrong password comes first. The review must stay open and take the right one without
  // starting over.
  await fill({ 'Your password, to confirm': 'harbour1' });
  await press('Pay now');
  await read('This is not your password');
  await fill({ 'Your password, to confirm': customer.password });
  // One payment of 1234.50 takes the account from 84250.75 to 83016.25. If both clicks counted, it
  // would be 81781.75.
  await button('Pay now').dblclick();
  await read('Your payment is on its way.');
  await look('pay, done');
  expect(balance('Everyday Account')).toBe('83016.25');

  await press('Back to your templates');
  await press('New template');
  await arrive('New template');
  await look('kinds');
  await press('A person');
  await turnTo('To a card');
  await fill({ 'Card number': '6011 0009 9013 9424' });
  await look('number');
  await press('Continue');
  await read('No template for this card');
  await look('no template');
  // Turning to a card found nothing to make a template of. After this the same step must still
  // take an account number.
  await press('Cancel');
  await turnTo('To an account');
  await fill({ 'Account number': '40817 220 452' });
  await press('Continue');
  await fill({ 'Name of the template': 'Choir', 'Name of the payee': 'Ada Brook', Amount: '300' });
  await fill({ 'What it is for': 'Choir' });
  await tap(page.getByRole('combobox', { name: 'Bank' }));
  await fill({ 'Name of the bank': 'tide' });
  await press('Search');
  await answer(/Tidewater/);
  // With this tick the last button is "Pay now" and not "Save the template", and one step-up
  // covers both the saving and the payment.
  await page.getByLabel('Pay it now, too').check();
  await look('new template');
  await press('Continue');
  await confirm('Pay now');
  await passStepUp(page.getByText('Your template is saved, and your payment is on its way.'));
  await look('new template, done');
  await press('Back to your templates');
  // The new template counts at once: the button said 4 before.
  await press('Show all 5');
  await tapRow(/Choir/);
  await press('Pay');
  await press('Continue');
  await confirm('Pay now');
  await read('Is this a second payment?');
  // No to the question must lead back to the form with nothing paid. The payment is then gone
  // through again, and "Pay again" sends it.
  await press('Cancel');
  await arrive('Choir');
  await press('Continue');
  await confirm('Pay now');
  await press('Pay again');
  await read('Your payment is on its way.');
  // 83016.25 less 300 with the new template and 300 with "Pay again" is 82416.25. The cancelled
  // attempt took nothing.
  expect(balance('Everyday Account')).toBe('82416.25');
  expect(complaints).toEqual([]);
});

it('changes and deletes a template, and moves money to an account and to a card', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Payment templates');
  await tapRow(/Rent/);
  await press('Change the template');
  await arrive('Change the template');
  await look('change');
  await nextAccount('From');
  await nextAccount('From');
  await choose('Currency', 'USD');
  await fill({ Amount: '185' });
  // The form is still that of this template where the flow has to begin anew.
  bank.trouble('PNT_Flow_Template', 'lost');
  // This attempt gets no answer. After the message the same form is sent again with nothing
  // retyped, so it must have kept the account, the currency and the amount.
  await press('Continue');
  await read('We got no answer.');
  await answer('OK');
  await press('Continue');
  await confirm('Save the template');
  await passStepUp(page.getByText('Your template is saved.'));
  await press('Back to your templates');
  await tapRow(/Rent/);
  await press('Change the template');
  await fill({ 'Name of the template': 'Rent of the flat' });
  await press('Continue');
  await confirm('Save the template');
  // The first save has shown the same sentence, so the filter makes sure that the one waited for
  // is in sight.
  await passStepUp(page.getByText('Your template is saved.').filter({ visible: true }));
  await press('Back to your templates');
  // The point in the pattern stands for any one character between currency and amount, be it a
  // plain space or another kind.
  await read(/USD.185,00/);
  await tapRow(/Rent/);
  await press('Pay');
  await read('To Elm Court Lettings');
  // The payment must start with what was saved in the template, the currency as well as the
  // amount.
  expect([await field('Amount').inputValue(), await field('Currency').inputValue()]).toEqual([
    '185,00',
    'USD',
  ]);
  await press('Back');
  await arrive('Rent of the flat');
  await press('Delete the template');
  await look('delete');
  await press('Delete');
  await arrive('Payment templates');
  expect(await page.getByRole('button', { name: /Rent/ }).count()).toBe(0);

  await tapRow(/Quick transfer/);
  await arrive('Quick transfer');
  await look('transfer');
  // One step on, From has the same account as To. The message comes at once, before an amount is
  // typed.
  await nextAccount('From');
  await read('Please choose two different accounts.');
  // The amount is filled in before the button is checked, so the equal accounts are what keeps it
  // shut and not an empty field.
  await fill({ Amount: '100' });
  await look('same account');
  expect(await button('Continue').isDisabled()).toBe(true);
  await nextAccount('To');
  await choose('Currency', 'USD');
  await look('two currencies');
  await press('Continue');
  await arrive('Check and confirm');
  await look('transfer, review');
  await press('Transfer');
  await read('The money has been moved.');
  expect([balance('Savings Account'), balance('US Dollar Account')]).toEqual(['303400.00', '5300.00']);

  await press('Back to your templates');
  await tapRow(/Quick transfer/);
  // Two swipes bring To on to a card, where the offer to pay all that is owed appears. The buttons
  // did the same work for the accounts above.
  await swipeAway('To');
  await swipeAway('To');
  await read('Pay all that you owe');
  await look('card');
  await tapRow(/Pay all that you owe/);
  await title('Check and confirm').waitFor();
  // Set at the review, so that it meets the transfer itself and no earlier request.
  bank.trouble('PNT_Flow_Template', 'lost');
  await press('Transfer');
  await read("We don't know whether this went through");
  // The page can't tell what happened, but the bank has carried out the transfer: nothing is owed
  // on the card. That is why the page may not claim that it failed.
  expect(balance('Platinum Card')).toBe('0.00');
});

it('tells when the money moves, where the bank sends it on a later day', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Payment templates');
  await tapRow(/Quick transfer/);
  // The bank's own reply is kept, and a day far ahead is put into it. That day turns the last
  // button from "Transfer" into "Plan the payment".
  await page.route('**/templates.action*', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: { ...(await response.json()), paymentdate: '2099-01-05' } });
  });
  await fill({ Amount: '100' });
  await press('Continue');
  await read('5 Jan 2099');
  await press('Plan the payment');
  await read('Your payment is planned');
  await read('We send it on 5 Jan 2099.');
});

it('finds fines and taxes, and pays them once', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Payment templates');
  await press('Traffic fines');
  await arrive('Traffic fines');
  await look('fines');
  // The state hears of a payment later, and the bank doesn't repeat what is paid.
  let listed: unknown;
  await page.route('**/templates.action*', async (route) => {
    const response = await route.fetch();
    // The three fields named before the rest are dropped from each reply, and the page must manage
    // without them. A reply that has no list is passed on without one.
    const { finesTaxesList, ordinanceNumber, beneficiaryNumber, purpose, ...reply } =
      (await response.json()) as Record<string, unknown>;
    await route.fulfill({
      response,
      json: { ...reply, finesTaxesList: finesTaxesList && (listed ??= finesTaxesList) },
    });
  });
  await fill({ 'Driving licence': '77 av 123456' });
  await press('Search');
  await read(/Speeding/);
  await arrive('Traffic fines');
  await look('fines, list');
  await tapRow(/Speeding/);
  await arrive('Pay a charge');
  await look('fine');
  await press('Continue');
  await read(/^Speeding/);
  await confirm('Pay now');
  await read('Your payment is on its way.');
  await look('fine, done');
  await press('Back to the list');
  await read('Phone in the hand');
  await arrive('Traffic fines');
  // The reply still lists the fine, so its absence here is the page's own doing. The other fine
  // shows that the list has been drawn.
  expect(await page.getByRole('button', { name: /Speeding/ }).count()).toBe(0);
  expect(balance('Everyday Account')).toBe('83500.75');
  await tapRow(/Phone in the hand/);
  // The next payment must start from the balance after the first one, 83500.75, and not from the
  // one read at the beginning.
  await read(/83.500,75/);
  await press('Back');
  await arrive('Traffic fines');
  // Without this the search for taxes would be answered with the fines kept above.
  await page.unrouteAll();

  await press('Back');
  await tapRow('Used before');
  await look('used before');
  // The licence was typed in small letters with spaces. It is remembered in capitals without them,
  // and choosing it fills the field.
  await answer('77AV123456');
  expect(await field('Driving licence').inputValue()).toBe('77AV123456');
  await press('Back');
  await press('Taxes');
  await fill({ 'Taxpayer number (INN)': '771451002027' });
  // Because of this the form of the tax later asks for the name of the taxpayer.
  await page.getByLabel('I pay for somebody else').check();
  await look('taxes');
  await press('Search');
  await tapRow(/Transport tax/);
  await choose('Tax office (KPP)', /Central/);
  await fill({ 'Name of the taxpayer': 'Lee Navarro' });
  await look('tax');
  await press('Continue');
  await arrive('Check and confirm');
  await look('tax, review');
  await fill({ 'Your password, to confirm': customer.password });
  // Enter in the field takes the place of the button, which is why the last look isn't passed with
  // confirm() here.
  await field('Your password, to confirm').press('Enter');
  await read('Your payment is on its way.');
  // The tax takes 2340.00 from the 83500.75 that were left after the fine.
  expect(balance('Everyday Account')).toBe('81160.75');
  expect(complaints).toEqual([]);
});

it('pays a fine by its number where the bank lists none, or leaves their numbers out', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Payment templates');
  await press('Traffic fines');
  await arrive('Traffic fines');
  // The fines are still listed, but without their numbers none can be paid from the list. The page
  // sends the customer to the search by number instead.
  await leaveOut('**/templates.action*', 'ordinanceNumber');
  await fill({ 'Driving licence': '77 av 123456' });
  await press('Search');
  await tapRow(/Speeding/);
  await read(/look for it by its number/);
  await look('fines without their numbers');
  await press('Back');
  await arrive('Traffic fines');
  // Playwright asks the handler added last first, and this one answers by itself. From here on the
  // replies have no list at all, so the page asks for the number.
  await page.route('**/templates.action*', async (route) => {
    const response = await route.fetch();
    const { finesTaxesList, ...reply } = (await response.json()) as Record<string, unknown>;
    await route.fulfill({ response, json: reply });
  });
  await fill({ 'Driving licence': '77 av 123456' });
  await press('Search');
  await read(/enter the number of the charge/);
  // Kept in one place because it is typed twice, and the second time has to be the same charge.
  const notice = { 'Number of the charge (UIN)': '18810223456789012345' };
  await fill(notice);
  await press('Search');
  await arrive('Pay a charge');
  await press('Continue');
  await confirm('Pay now');
  await read('Your payment is on its way.');
  await look('fine by its number, done');
  await press('Pay another charge');
  await fill(notice);
  await press('Search');
  // The search itself says so, before there is a form to pay with.
  await read('You have paid this charge already.');
});
