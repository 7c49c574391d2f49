/** Alerts by push message: the phone is registered, and alerts are set up, changed and deleted. */
import { beforeEach, expect, it } from 'vitest';
import { alertsOf } from '#stand-ins/bank/books/alerts';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { customer } from '#stand-ins/bank/customer';
import {
  answer,
  bank,
  button,
  chooseInLegacyMenu,
  complaints,
  field,
  fill,
  heading,
  leaveOut,
  look,
  openLegacyHome,
  page,
  press,
  read,
  start,
  tap,
  tapRow,
  troublePhone,
  type,
  watchRecord,
  wholeDocument,
} from '../support/journey';

/**
 * Reads the bank's own records at each call, so the checks see what was really stored and not just
 * what the page shows.
 */
const alerts = () => alertsOf(bank.customer());
/**
 * The order counts: the checks below compare the whole list, and a new alert stands at its end.
 */
const names = () => alerts().list.map(({ type }) => type.name);
/**
 * Only the beginning has to match, since the button's name goes on with the accounts and amounts
 * of the alert. The name goes into the pattern as it is, so it must not contain characters with a
 * meaning there.
 */
const alert = (name: string) => page.getByRole('button', { name: new RegExp(`^${name}`) });
/**
 * A second tap on the same label takes the choice back, which the cheque alert below relies on.
 */
const choose = (label: string) => tap(page.getByLabel(label));
const flip = (name: string) => tap(page.getByRole('switch', { name }));

beforeEach(async () => {
  await start({ customer: 'demo' });
  await openLegacyHome();
});

/**
 * Ends on the question for a name, still unanswered. The caller either fills one in or presses
 * "Not now".
 */
async function register(): Promise<void> {
  await chooseInLegacyMenu('Push alerts');
  await heading('Name this phone').waitFor();
}

/**
 * Drags 200 pixels to the left, 20 below the upper edge of the row: with the row at x = 16, from
 * 236 to 36. The four steps give the page movements in between, as a finger would, and not a
 * single jump.
 */
async function swipe(name: string): Promise<void> {
  const { x = 0, y = 0 } = (await alert(name).boundingBox()) ?? {};
  await page.mouse.move(x + 220, y + 20);
  await page.mouse.down();
  await page.mouse.move(x + 20, y + 20, { steps: 4 });
  await page.mouse.up();
}

it('sets up an alert, changes it and deletes it', async () => {
  await register();
  await look('name');
  expect(await button('Save').isDisabled()).toBe(true);
  await fill({ 'Name of the phone': 'Robin’s phone' });
  await press('Save');
  await heading('Alerts on Robin’s phone').waitFor();
  await look('alerts');

  await press('New alert');
  // The code is asked for with the first new alert only; the second one below goes straight to the
  // kinds.
  await type({ 'Enter One-Time Password': codeByMessage });
  await press('Continue');
  await heading('New alert').waitFor();
  await look('kinds');
  await tap(alert('High card balance'));
  await choose('Platinum Card');
  await press('Continue');
  await choose('Every week');
  await look('how often');
  await press('Continue');
  // Typed with a point for the thousands and a comma for the decimals, and read back as 1 234,50.
  // Taking the point for a decimal sign would give a wrong amount.
  await fill({ Amount: '1.234,50' });
  await press('Continue');
  await read('RUB 1 234,50');
  await look('confirm');
  // Hurried fingers tap twice; the bank takes this step once.
  await button('Set up').dblclick();
  await read('Your alert is set up.');
  expect(names()).toEqual(['Money received', 'Card purchase', 'High card balance']);

  await press('New alert');
  await tap(alert('Cheque cleared'));
  await choose('Everyday Account');
  await press('Continue');
  await fill({ 'Cheque number': '11' });
  await look('cheques');
  // The complaint about the two characters comes only when the field is left, hence the Tab.
  await page.keyboard.press('Tab');
  await read('Please enter at least 6 characters.');
  await choose('Only during the next 15 days');
  expect(await button('Continue').isDisabled()).toBe(true);
  // Takes the limit of 15 days back, so that the alert is set up without it.
  await choose('Only during the next 15 days');
  // Six characters are just enough. The leading zeros have to survive, as the finished alert shows
  // 001184.
  await fill({ 'Cheque number': '001184' });
  await press('Continue');
  await press('Set up');
  await read('Everyday Account •••• 4021 · Cheque 001184');

  await tap(alert('High card balance'));
  await look('change');
  await tap(field('Amount'));
  await fill({ Amount: '' });
  await press('Change');
  await choose('Cashback Card');
  await press('Done');
  // The cards have changed, but the amount is still empty, and that alone keeps the alert from
  // being saved. An amount of 0 does the same below.
  expect(await button('Save').isDisabled()).toBe(true);
  await tap(page.getByRole('combobox', { name: 'How often' }));
  await tapRow('Every day');
  await fill({ Amount: '0' });
  expect(await button('Save').isDisabled()).toBe(true);
  await fill({ Amount: '2000' });
  await press('Save');
  await read('Platinum Card •••• 0093, Cashback Card •••• 5566 · Every day · RUB 2 000,00');

  // Has to start before the change, as it compares the record with its earlier state. Of all that
  // the form sends, only the amount may differ afterwards.
  const changed = watchRecord(() => alerts().list.find(({ type }) => type.name === 'High card balance'));
  await tap(alert('High card balance'));
  await fill({ Amount: '2500' });
  await press('Save');
  await read(/Every day.*2\s500,00/);
  expect(changed()).toEqual(['amount']);

  // Both rows are swiped before anything is deleted. One alert then goes by the button the swipe
  // uncovers, the other by way of "Edit" and the keyboard.
  await swipe('Money received');
  await swipe('Card purchase');
  await look('swiped');
  await press('Delete Card purchase');
  await read('The alert is deleted.');
  await press('Edit');
  await look('edit');
  await button('Delete Money received').press('Enter');
  // Polled, because the bank may carry out the deletion a little after the key press. Two of the
  // four alerts are left, in their old order.
  await expect.poll(names).toEqual(['High card balance', 'Cheque cleared']);
  expect(complaints).toEqual([]);
});

it('says what comes to the phone at all', async () => {
  const all = page.getByRole('switch', { name: 'All alerts' });
  // Only the first registration fails. After "OK" the same way through the menu works, which
  // register() then takes.
  await troublePhone('registerNotification');
  await chooseInLegacyMenu('Push alerts');
  await read("This phone can't get push messages.");
  await answer('OK');
  await register();
  // A name isn't required: without one the customer still gets to the alerts.
  await press('Not now');
  await flip('All alerts');
  await look('question');
  await answer('Switch off');
  await press('Read the terms and conditions');
  await read('We send alerts to the phone');
  await press('Back');
  await fill({ Password: 'not-mine' });
  await look('password');
  await press('Continue');
  await read('This is not your password.');
  // A wrong password must not stay anywhere in the document, neither in its field nor in the
  // message.
  expect(await wholeDocument()).not.toContain('not-mine');
  await fill({ Password: customer.password });
  await press('Continue');
  await expect.poll(() => all.isChecked()).toBe(false);
  // Switching off deletes nothing: the alert is still listed, but can't be opened.
  expect([alerts().isOn, await alert('Card purchase').isDisabled()]).toEqual([false, true]);
  await look('off');
  await flip('All alerts');
  await fill({ Password: customer.password });
  await press('Continue');
  await expect.poll(() => all.isChecked()).toBe(true);

  // The bank doesn't say which of them are on. What the customer leaves alone stays as it is.
  await leaveOut(/manage\.action/, 'isSubscribed');
  await press('Manage alerts');
  await press('About “Low balance”');
  await read('When less than your chosen amount is left.');
  await flip('Low balance');
  await flip('Money received');
  // Flipped twice, "Money received" ends up off: its state is unknown, so the first flip says on
  // and the second off. "Low balance" is flipped once and goes on, and "Card purchase", left
  // alone, stays on. That gives the two names checked below.
  await flip('Money received');
  await look('manage');
  await press('Save');
  await field('Password').waitFor();
  // Going back from the password must keep the flips, since "Save" follows without making them
  // again.
  await press('Back');
  await press('Save');
  await fill({ Password: customer.password });
  await press('Continue');
  await read('Savings Account •••• 7718');
  expect(names()).toEqual(['Card purchase', 'Low balance']);

  await flip('News and offers');
  await expect.poll(() => alerts().hasOffers).toBe(true);
  // Switching offers on happens at once, but switching them off asks first.
  await flip('News and offers');
  await answer('Switch off');
  await expect.poll(() => alerts().hasOffers).toBe(false);
  // What is agreed holds, whether the bank repeats it or not.
  await page.route(/psn\/alerts/, async (route) => {
    // The real answer is fetched and passed on with one field renamed, so the page finds nothing
    // under the old name. This holds until the routes are removed below.
    const response = await route.fetch();
    const text = await response.text();
    await route.fulfill({ response, body: text.replace('"okToPushNotification"', '"offers"') });
  });
  await flip('News and offers');
  await expect.poll(() => alerts().hasOffers).toBe(true);
  await flip('News and offers');
  await answer('Switch off');
  await expect.poll(() => alerts().hasOffers).toBe(false);
  await press('Stop the text messages');
  await answer('OK');
  await button('Stop the text messages').waitFor({ state: 'detached' });
  // Where nobody knows whether they come, the customer says it.
  alerts().hasOffers = true;
  // The record was set to true behind the page's back, so the page can't know the state and has to
  // ask. "No" must reach the bank and turn it to false.
  await flip('News and offers');
  await answer('No');
  await expect.poll(() => alerts().hasOffers).toBe(false);
  // Waits for answers still on their way through the changed route, so that none of them runs into
  // the next steps.
  await page.unrouteAll({ behavior: 'wait' });

  bank.trouble('pushDeregister', 'lost');
  await press('Remove this phone');
  await read("We don't know whether this went through");
  await answer('OK');
  await read('Hello, Robin Sample');
  // The phone is gone at the bank although its answer was lost. It is therefore registered once
  // more below, to see a removal that is confirmed.
  expect(alerts().phone).toBeUndefined();
  await chooseInLegacyMenu('Push alerts');
  await press('Not now');
  await press('Remove this phone');
  await read('This phone gets no more alerts.');
  await look('removed');
  await press('Done');
  await read('Hello, Robin Sample');
});
