/** Push messages: the customer reads them, turns them on, chooses which are to come, and turns them off again. */
import { expect, it } from 'vitest';
import { alertsOf } from '#stand-ins/bank/books/alerts';
import {
  answer,
  bank,
  button,
  complaints,
  field,
  fill,
  giveCodeByMessage,
  homeSheet,
  look,
  open,
  option,
  page,
  press,
  read,
  start,
  takeWay,
  tap,
  title,
} from '../support/journey';

const alerts = () => alertsOf(bank.customer());
/**
 * Turns each alert into a line such as "Card purchase: 1234.50", with two decimals whatever the
 * market's own way of writing amounts, so that one comparison covers both the choice and the
 * amounts.
 */
const amounts = () => alerts().list.map(({ type, amount }) => `${type.name}: ${amount?.toFixed(2)}`);
const tick = (name: string) => tap(page.getByRole('checkbox', { name }));
const flip = (name: string) => tap(page.getByRole('switch', { name }));
/**
 * Waits until the switch has the given state. It therefore also serves to check that a switch is
 * off, which a plain look could do too early.
 */
const stands = (name: string, checked: boolean) => page.getByRole('switch', { name, checked }).waitFor();

/**
 * Expects the offer to be on view already, and ends on the page of alerts. Turning messages on
 * takes a code.
 */
async function turnOn(): Promise<void> {
  await press('Turn on notifications');
  await giveCodeByMessage();
  await read('Notifications are on');
  await title('Push notifications').waitFor();
}

it('reads messages, has them come to the phone, and chooses which', async () => {
  await start({ customer: 'demo' });
  // He has turned them off in the older pages, which leave the phone registered.
  alerts().register('stand-in-registration');
  alerts().isOn = false;
  await open('?link=DASHBOARD');
  await press('Messages');
  await read('Northwind Energy');
  await look('messages');
  // Opens the offer only. The button there has the same name, and it is `turnOn` that presses it,
  // after the note on text messages has been closed.
  await press('Turn on notifications');
  await press('What happens to your text messages?');
  await read('Money that comes in');
  await look('in place of text messages');
  await answer('Close');
  await turnOn();
  await stands('Notifications on this phone', true);
  await look('alerts');

  await press('Card purchase: Amount RUB 1 000,00');
  // An alert from zero on is not allowed, so the amount cannot be accepted.
  await fill({ Amount: '0' });
  expect(await option('Done').isDisabled()).toBe(true);
  // A point between the thousands and a comma before the decimals: the bank must end up with
  // 1234.50, as the saved list shows below.
  await fill({ Amount: '1.234,50' });
  await look('amount');
  await answer('Done');
  await press('Low balance: Amount RUB 1 000,00');
  // `\s` and not a plain space, because the separator may be one that does not break. Closing then
  // leaves the amount at 1000.
  expect(await field('Amount').inputValue()).toMatch(/^1\s000,00$/);
  await answer('Close');
  // Each tap reverses a box: money received goes off and low balance comes on.
  await tick('Money received');
  await tick('Low balance');
  // Checked before the troubles below are set, which may leave complaints.
  expect(complaints).toEqual([]);
  // Two troubles in a row: the saving is refused, and then the alerts cannot be loaded either. The
  // choice made in the page has to outlast both.
  bank.trouble('setuppushnotification/saveAlerts', 'refusal');
  bank.trouble('setuppushnotification/manageAlerts', 'fault');
  await press('Save');
  await read("Your alerts aren't saved");
  await look('not saved');
  await answer('Close');
  // The choice is still there once the bank answers again.
  await press('Try again');
  await press('Save');
  await read('Your alerts are saved.');
  expect(amounts()).toEqual(['Card purchase: 1234.50', 'Low balance: 1000.00']);
  // What is on view is now what the bank has, so there is nothing left to save.
  expect(await button('Save').isDisabled()).toBe(true);

  const { books } = bank.customer();
  const [card] = books.accounts('card');
  // One purchase just below the amount chosen and one exactly at it: 1234.49 must bring no
  // message, 1234.50 must. The amount is thus the lowest that counts.
  for (const amount of ['1234.49', '1234.50'])
    books.post({ from: card ?? '', to: 'Summit Sports', amount, description: 'Summit Sports' });
  await press('Back');
  await read('RUB 1 234,50 paid to Summit Sports');
  expect(await page.getByText('1 234,49').count()).toBe(0);
  await press('Back');
  await title('Robin Sample').waitFor();
});

it('turns messages off, unless the customer thinks better of it or the bank says no', async () => {
  await start({ customer: 'demo' });
  alerts().register('stand-in-registration');
  // Offers stand on at the start, so that it can be seen below when they go off and when they
  // return.
  alerts().hasOffers = true;
  await open('?link=DASHBOARD');
  await press('Settings');
  await press('Push notifications On');
  await flip('Notifications on this phone');
  await look('question');
  await answer('Turn off');
  await answer('Keep them on');
  await stands('Notifications on this phone', true);

  // Only the switching off of the phone is refused. It therefore stays on, while the offers, which
  // stood on until now, show as off afterwards.
  bank.trouble('setuppushnotification/disableNotification', 'refusal');
  await flip('Notifications on this phone');
  await answer('Turn off');
  await read("That didn't work");
  await answer('Close');
  await stands('Notifications on this phone', true);
  await stands('News and offers', false);

  // The bank does turn the messages off, though the answer is lost. After the notice the switch
  // shows the true state, and the phone is no longer registered.
  bank.trouble('setuppushnotification/disableNotification', 'lost');
  await flip('Notifications on this phone');
  await answer('Turn off');
  await read("We don't know whether this went through");
  await press('OK');
  await stands('Notifications on this phone', false);
  expect(alerts().phone).toBeUndefined();
  await look('off');
  // Turning on by the switch takes a code as well, and brings the offers back together with the
  // phone.
  await flip('Notifications on this phone');
  await giveCodeByMessage();
  await stands('News and offers', true);
  await press('Back');
  await button('Push notifications On').waitFor();
});

it('switches whole groups of alerts where the market has them', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open('?link=PNINBOX');
  await press('Turn on notifications');
  await press('What happens to your text messages?');
  await read('no longer come as text messages');
  await answer('Close');
  await turnOn();
  await flip('News and offers');
  // Offers are set at the bank as soon as the switch is flipped, without Save; hence the polling.
  // The groups of alerts below wait for Save.
  await expect.poll(() => alerts().hasOffers).toBe(true);
  await flip('Alerts about your accounts');
  await stands('Alerts about your accounts', false);
  // Turning the group off also clears the boxes in it. After saving, only the card purchase is
  // left, at its 1000.00.
  expect(await page.getByRole('checkbox', { name: 'Money received' }).isChecked()).toBe(false);
  await press('Save');
  await read('Your alerts are saved.');
  expect(amounts()).toEqual(['Card purchase: 1000.00']);
  await flip('Alerts about your cards');
  await look('no alerts');
  // Nothing is left that the phone could be told.
  await flip('News and offers');
  await stands('Notifications on this phone', false);
  // Both values are polled together, as the phone and the offers need not change at the same
  // moment.
  await expect.poll(() => [alerts().phone, alerts().hasOffers]).toEqual([undefined, false]);
  await press('Back');
  await title('Messages').waitFor();
  await press('Back');
  await read('Robin Sample', homeSheet());
  expect(complaints).toEqual([]);
});

it('leads from an alert on the phone to the account that it is about', async () => {
  await start({ customer: 'demo' });
  alerts().register('stand-in-registration');
  const { books } = bank.customer();
  const [card] = books.accounts('card');
  // Posted after the phone was registered, and above the 1 000,00 from which card purchases are
  // told, so that there is an alert to receive.
  books.post({ from: card ?? '', to: 'Summit Sports', amount: '1500', description: 'Summit Sports' });
  await open('?link=DASHBOARD');
  await title('Robin Sample').waitFor();
  await takeWay('Receive your latest alert');
  await read('RUB 1 500,00 paid to Summit Sports');
  await look('alert');
  await press('Access Account');
  await title(card?.name ?? '').waitFor();
  await read('Summit Sports');
  expect(complaints).toEqual([]);
});

it('gets messages in the chat app, and no more of them', async () => {
  await start({ customer: 'demo' });
  await open('?link=DASHBOARD');
  await title('Robin Sample').waitFor();
  // Sends the page the event by which the app learns that a chat link was followed. `extra` is
  // pasted into the object as source text: left out, the detail is empty and leads to the offer;
  // with `isOptout` it leads to the end of the messages.
  const follow = (extra = '') =>
    page.evaluate(`document.dispatchEvent(new CustomEvent('r47:lumoraWhatsapp', { detail: { ${extra} } }))`);
  await follow();
  await title('Messages in your chat app').waitFor();
  await look('chat app');
  // The refusal leaves the offer in place, and the same button works the second time.
  bank.trouble('chatMessages/optIn', 'refusal');
  await press('Send me messages');
  await read("We couldn't change this");
  await press('Close');
  await press('Send me messages');
  await title('We write to you in your chat app').waitFor();
  await look('in the chat app');
  await press('Done');
  await title('Robin Sample').waitFor();
  await follow('extra: { isOptout: true }');
  await title('No more messages?').waitFor();
  await look('end of the chat');
  // The request is carried out and only its answer lost, so the page that follows the notice must
  // already say that the messages have ended.
  bank.trouble('chatMessages/optOut', 'lost');
  await press('End the messages');
  await read("We don't know whether this went through");
  await press('OK');
  await title("We don't write to you in your chat app").waitFor();
  await press('Done');
  await title('Robin Sample').waitFor();
});
