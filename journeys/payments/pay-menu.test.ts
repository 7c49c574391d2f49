/*
 * Follows customers from the Payments button on the dashboard through its sheet to a landing, on
 * to legacy pages and back again. Journeys here start with openDashboard, which waits until the
 * customer's name and the button are there. What is offered differs by customer and market, so the
 * tests sign on different ones. Much of the checking is about where Back leads and about when a
 * code or a question comes first, so the order of the presses matters: each step relies on the
 * page the one before it has left open.
 */
import { expect, it } from 'vitest';
import {
  bank,
  button,
  complaints,
  dialog,
  giveCodeByMessage,
  heading,
  look,
  lookAtBothSizes,
  open,
  openLedger,
  page,
  press,
  read,
  start,
  tap,
  tapRow,
  title,
} from '../support/journey';

/** In the web view that the container shares with the legacy pages. */
async function openDashboard(name = 'Robin Sample'): Promise<void> {
  // The name in the title proves whose dashboard has come, and the button that the bar over it can
  // be pressed. Pressing before both are there would race against the loading page.
  await open('?link=DASHBOARD');
  await title(name).waitFor();
  await button('Payments').waitFor();
}

it('leads from the bar over the landing into the legacy pages, and back', async () => {
  await start({ signedOn: true });
  await openDashboard();
  await read('RUB 271 569,80');
  await look('the bar');
  await press('Payments');
  await button('Bills and transfers').waitFor();
  // Opening the sheet must not move the page beneath it.
  expect(await page.evaluate('scrollY')).toBe(0);
  await look('the sheet');
  await page.keyboard.press('Escape');
  await button('Bills and transfers').waitFor({ state: 'hidden' });
  // Enter opens the sheet again only if closing it has given the focus back to the Payments
  // button. Nothing is clicked in between, so this checks the keyboard path.
  await page.keyboard.press('Enter');
  // Two quick clicks must still lead to one landing. A second one in the history would upset the
  // steps back further down.
  await button('Bills and transfers').dblclick();
  await title('Payments').waitFor();
  await lookAtBothSizes('the landing');

  await press('Pay or transfer');
  await press('No, stop here');
  // Declining closes the question and leaves him on the landing, from where the same button is
  // pressed again.
  await dialog().waitFor({ state: 'hidden' });
  // The phone's last customer had nothing but cards.
  await page.evaluate("localStorage.setItem('customerType', 'CO')");
  await press('Pay or transfer');
  await press('Yes, go on');
  // A missing key reads as null. The value left by the customer before must be gone by the time a
  // legacy page opens, or that page could take this customer for the other.
  expect(await page.evaluate("localStorage.getItem('customerType')")).toBeNull();
  await title('Pay or transfer').waitFor();
  await look('a legacy page');
  await press('Back');
  await button('Manage payments').waitFor();

  // He has said already that it is he.
  await press('Manage payments');
  await button('Planned payments').waitFor();
  await look('what can be managed');
  await press('Planned payments');
  await title('Planned payments').waitFor();
  await press('Back');
  await button('Payees').waitFor();
  await press('Back');
  // The first step back leaves what can be managed for the landing, and the second leaves the
  // landing for the dashboard, where the link to the settings is.
  await press('Back');
  await tap(page.getByRole('link', { name: 'Settings' }));
  await title('Settings').waitFor();
  await look('settings');
  await tap(page.getByRole('link', { name: 'Home' }));
  await title('Robin Sample').waitFor();

  // Whoever comes to the legacy pages by an alert has no landing to go back to.
  await openLedger('Everyday Account');
  await title('Everyday Account').waitFor();
  await press('Back');
  await title('Your accounts').waitFor();
  expect(complaints).toEqual([]);
});

it('shows the codes by which a card is paid in a shop', async () => {
  await start({ signedOn: true });
  await openDashboard();
  await press('Payments');
  await press('Pay a card by bar code or QR code');
  await heading('Which card do you want to pay?').waitFor();
  await look('cards');
  // Either code may come first, and both are refused.
  bank.trouble('payments/getCardPaymentCode', 'refusal');
  bank.trouble('payments/getCardPaymentCode', 'refusal');
  await tapRow(/Cashback/);
  // Uses up the first refusal. The second waits for the bar code, which is asked for when the
  // customer switches to it.
  await press('Try again');
  await page.getByRole('img', { name: 'QR code of your Cashback Card' }).waitFor();
  await look('QR code');
  await tap(page.getByRole('radio', { name: 'Bar code' }));
  // Each kind of code recovers by itself: the QR code shown before does not spare the bar code its
  // own new try.
  await press('Try again');
  await page.getByRole('img', { name: 'Bar code of your Cashback Card' }).waitFor();
  await look('bar code');
  await press('Done');
  await title('Robin Sample').waitFor();
  expect(complaints).toEqual([]);
});

it('begins with the amount where there is one card to pay, and returns to the landing', async () => {
  await start({ customer: 'demo-cards' });
  await openDashboard('Casey Marlow');
  await press('Payments');
  await press('Bills and transfers');
  await press('Pay my card');
  // With a single card there is nothing to choose, so the amount comes at once. Back must then
  // return to the landing and not to a list of cards.
  await title('How much do you want to pay?').waitFor();
  await press('Back');
  await button('Pay or transfer').waitFor();
  await page.reload();
  await button('Pay or transfer').waitFor();
  // Pressed after a reload, so the way back to the dashboard must outlast the loss of whatever the
  // page held in memory.
  await press('Back');
  await title('Casey Marlow').waitFor();
  expect(complaints).toEqual([]);
});

it('has legacy pages only for customers of a market with nothing but cards', async () => {
  await start({ market: 'TW', customer: 'demo-cards' });
  await openDashboard('Casey Marlow');
  await press('Payments');
  await look('the sheet of a card customer');
  await press('Bills and transfers');
  await button('Payment slip').waitFor();
  await look('the landing of a card customer');
  await press('Payment slip');
  // The code is asked for before the slip opens, not at some later step within it.
  await giveCodeByMessage();
  await title('Payment slip').waitFor();
  await press('Back');
  await button('Payment slip').waitFor();
  await press('Back');
  await title('Casey Marlow').waitFor();

  // A legacy page can ask for the same.
  const news = { type: 'customerStore', key: 'redirectionModule', value: 'PNTGenPay' };
  // The function runs in the browser and can't see the test's variables, so the message is handed
  // over as an argument. The event goes out before the hash changes, so the message is already
  // there when the new address is acted on.
  await page.evaluate((detail) => {
    document.dispatchEvent(new CustomEvent('container:KTCommunication', { detail }));
    location.hash = '/pnt/Payment_101?mode=paySlipGenerator';
  }, news);
  // Coming by way of a legacy page spares nobody the code.
  await giveCodeByMessage();
  await title('Payment slip').waitFor();
  expect(complaints).toEqual([]);
});
