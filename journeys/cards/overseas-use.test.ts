/** A debit card that pays out cash abroad, on the days that its holder has chosen. */
import { expect, it } from 'vitest';
import { addDays, showDay, today } from '#base/days';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  dialog,
  giveCodeByMessage,
  heading,
  look,
  open,
  page,
  press,
  read,
  row,
  sent,
  start,
  takeWay,
  tap,
  title,
  unexpected,
} from '../support/journey';

const schedule = 'debit_cardactivation/ktro_crda_actOrdeactCard';

/**
 * Accepts the day that the picker proposes, which is today for both ends, as the books show after
 * the schedule is set.
 */
async function pickToday(label: string): Promise<void> {
  await tap(page.getByText(label).first());
  await answer('Done');
}

it('takes a debit card abroad for some days', async () => {
  await start({ market: 'HK', customer: 'demo-services' });
  const [card] = bank.customer('demo-services').books.debitCards;
  await open();
  await takeWay('Cards and accounts');
  await tap(row(/^Debit Card/));
  bank.trouble('debit_cardactivation/ktro_crda_landingPage', 'unheard');
  await tap(row('Cash abroad'));
  await title('Service unavailable').waitFor();
  await look('unavailable');
  await press('Try again');
  await read(/only on the days that you choose/);
  await look('off');
  await tap(row('Overseas daily ATM withdrawal limit'));
  await read(/HKD\s20,000/);
  await look('limit');
  await answer(/Close|Done/);

  await press('Choose the days');
  await title('Select date range').waitFor();
  await page.setViewportSize({ width: 320, height: 844 });
  await pickToday('Last day abroad');
  // The last day is picked first: one end alone is no range, so the button stays shut.
  expect(await button('Set schedule').isDisabled()).toBe(true);
  await pickToday('First day abroad');
  await look('days');
  await press('Set schedule');
  await heading('Enter your one-time code').waitFor();
  await page.keyboard.press('Escape');
  // The code of this refusal leads to a title that names the reason, and the card must stay
  // without days abroad.
  bank.trouble(schedule, new Refusal('CARD_EXPIRED', 'Your card expires before then.'));
  await press('Set schedule');
  await giveCodeByMessage();
  await title('The card expires before then').waitFor();
  await look('expired');
  await answer(/Close|Done/);
  expect(card?.abroad).toBeUndefined();
  // A lock from today on, without an end, covers the chosen day. The clash is told before a code
  // is asked for.
  if (card) card.lockedAbroad = { from: today() };
  await press('Set schedule');
  await title('The card is locked abroad on these days').waitFor();
  await look('locked abroad');
  await press('Allow use abroad');
  await title('Lock abroad').waitFor();
  // Takes the lock away in the books while its page is open; back at the days, the choice still
  // stands.
  delete card?.lockedAbroad;
  await press('Back');
  await button('Set schedule').dblclick();
  await giveCodeByMessage();
  await title('The card is ready for the stay').waitFor();
  await look('ready');
  expect(card?.abroad).toEqual({ from: today(), to: today() });
  // The expired card and the double click, one request each. Neither the closed code nor the clash
  // with the lock has sent one.
  expect(sent(schedule)).toBe(2);
  await press('Done');

  await title('Manage debit card').waitFor();
  await tap(row('Cash abroad'));
  await press('Choose the days');
  // The days already set are no change, so there is nothing to send until another day is picked.
  expect(await button('Set schedule').isDisabled()).toBe(true);
  expect(unexpected(/INVALID_HTTP_RESPONSE|CARD_EXPIRED/)).toEqual([]);

  await tap(page.getByText('Last day abroad').first());
  await dialog().getByLabel('Date').fill(addDays(today(), 3));
  await answer('Done');
  bank.trouble(schedule, 'lost');
  await press('Set schedule');
  await giveCodeByMessage();
  await read('Please open cash abroad again');
  await answer();
  // The answer was lost, but the new last day, three days from now, is with the bank and shows
  // once the message is closed.
  await read(`to ${showDay(addDays(today(), 3), 'D MMM YYYY')}`);
  await look('longer');
});
