/** The lounge, in which customers find the bank's events, and who looks after them. */
import { expect, it } from 'vitest';
import { seatsOf } from '#stand-ins/bank/books/events';
import {
  answer,
  bank,
  button,
  complaints,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  heading,
  look,
  open,
  page,
  press,
  pressPhoneBack,
  read,
  row,
  sent,
  start,
  takeWay,
  tap,
  title,
} from '../support/journey';

const update = 'networkEvent/update';
const event = 'Markets in the year ahead';
/**
 * An exact match, so that "1" does not also find "Going (1)". Hidden elements are passed over, as
 * the same text may stand in a page that is not on view.
 */
const chip = (name: string) => tap(page.getByText(name, { exact: true }).filter({ visible: true }).first());

// One reservation runs through the whole test: refused, made for two, cut down to one, and
// cancelled with the answer lost. Each step starts from the state that the one before has left at
// the bank.
it('reserves seats for the customer and his guests, changes them, and cancels', async () => {
  await start({ market: 'SG', customer: 'demo-premium' });
  // Looks the reservation up at each call, so every check sees the bank's present state and not
  // that of the start.
  const seats = () => seatsOf(bank.customer('demo-premium')).get('S-301');
  await open();
  await takeWay('Your lounge');
  await read('Going (1)');
  await look('lounge');
  await tap(row(/^Events and seminars/));
  await title('Velgrave events').waitFor();
  await look('events');

  await press(`Reserve seat: ${event}`);
  await title('Reserve your seats').waitFor();
  await look('one seat');
  // Two seats mean one guest, whose number is then required; hence the disabled button.
  await chip('2');
  expect(await button('Register now').isDisabled()).toBe(true);
  // The calling code has a field of its own, so the plus sign and the space are refused here. The
  // message comes when the field loses the focus.
  await fill({ 'Mobile number of guest 1': '+65 8123' });
  await field('Mobile number of guest 1').blur();
  await read(/digits only/);
  await tap(row('Country code of guest 1 +65'));
  await page.getByRole('searchbox').fill('malay');
  await answer(/^Malaysia/);
  await look('calling codes');
  await press('Confirm');
  await row('Country code of guest 1 +60').waitFor();
  await tap(row('Country code of guest 1 +60'));
  // Back to +65 before the number is typed, as the reservation is expected to carry that code.
  await answer(/^Singapore/);
  await press('Confirm');
  // Nine digits, one more than the eight allowed. The eight typed next also begin with a zero, and
  // it must survive: the bank is expected to hold the text 01234567, not a number.
  await fill({ 'Mobile number of guest 1': '081234567' });
  await read('Please enter digits only, 8 at most.');
  await fill({ 'Mobile number of guest 1': '01234567' });
  await look('two seats');
  await page.setViewportSize({ width: 320, height: 700 });
  await look('two seats, narrow');
  bank.trouble(update, 'refusal');
  await press('Register now');
  await title('Nothing has changed').waitFor();
  await read(/at present/);
  await look('refused');
  await press('Close');
  await button('Register now').dblclick();
  await title('Your reservation is confirmed').waitFor();
  await look('reserved');
  // One request was refused and one came from the double click; a third would mean that the second
  // click had been sent too.
  expect(sent(update)).toBe(2);
  expect(seats()).toMatchObject({
    count: 2,
    guests: [{ countryCode: '+65', mobileNumber: '01234567' }],
  });
  await press('Add to calendar');
  await read('Harbour House, 2 Pier Road', dialog());
  await look('calendar');
  await press('Add');
  // The phone's back key leaves the confirmation for the list of events, not for the form that has
  // already been sent.
  await pressPhoneBack();
  await title('Velgrave events').waitFor();
  await look('events, narrow');
  await page.setViewportSize({ width: 390, height: 844 });

  await tap(row(new RegExp(`^${event}`)));
  await title('Your reservation').waitFor();
  // Nothing differs from the reservation yet, so there is nothing to update.
  expect(await button('Update').isDisabled()).toBe(true);
  await look('attending');
  // Going from two seats to one drops the guest, which is why the page asks before it sends the
  // change.
  await chip('1');
  await press('Update');
  await title('Change your guests?').waitFor();
  await look('other guests');
  await press('Confirm');
  await title('Your reservation is confirmed').waitFor();
  expect(seats()).toMatchObject({ count: 1, guests: [] });
  await press('Done');

  await tap(row(new RegExp(`^${event}`)));
  await press('Cancel reservation');
  await title('Cancel your reservation?').waitFor();
  await look('question');
  // The bank cancels but its answer is lost, so the page can only send the customer to his events
  // to see for himself.
  bank.trouble(update, 'lost');
  await answer('Cancel reservation');
  await read(/look among your events/);
  await look('unknown');
  // Emptied in place, because the array is imported and shared. The lost answer has left its
  // traces there, and the check at the end is to cover only what follows.
  complaints.length = 0;
  await press('OK');
  await title('Velgrave events').waitFor();
  await button(`Reserve seat: ${event}`).waitFor();
  // A cancelled reservation stays on record with no seats; it is not removed.
  expect(seats()?.count).toBe(0);
  await page.reload();
  await title('Velgrave events').waitFor();
  expect(complaints).toEqual([]);
});

it('leads to webinars and recordings, and back to the lounge', async () => {
  await start({ market: 'RU', customer: 'demo-private' });
  await open();
  await takeWay('Your lounge');
  await tap(row(/^Passing on what you own/));
  await title('Reserve your seat').waitFor();
  // This time the reservation itself is made while the answer is lost. That it went through shows
  // in the count, which rises to 2 and falls to 1 again after the cancellation.
  bank.trouble(update, 'lost');
  await press('Register now');
  await read(/look among your events/);
  complaints.length = 0;
  await press('OK');
  await read('Going (2)');
  await tap(row(/^Passing on what you own/));
  await press('Cancel reservation');
  await answer('Cancel reservation');
  await title('Your reservation is cancelled').waitFor();
  await look('cancelled');
  await press('Done');
  await read('Going (1)');

  await tap(row(/^A home abroad/));
  await read('118 204');
  // `isHidden` answers at once and is also true before anything is drawn, so the text above has to
  // be read first.
  expect(await button('Cancel reservation').isHidden()).toBe(true);
  await look('webinar');
  await press('Join the webinar');
  await look('in the browser');
  await press('Close');
  await page.reload();
  await title('Pellander events').waitFor();
  await tap(row(/^Art as an investment/));
  await title('Watch the highlights').waitFor();
  await look('highlights');
  await press('Continue');
  await press('Close');
  await title('Pellander events').waitFor();
  expect(complaints).toEqual([]);
});

it('introduces the relationship manager to whoever proves that he is the customer', async () => {
  await start({ market: 'SG', customer: 'demo-premium' });
  await open();
  await takeWay('Profile and settings');
  // Anchored at both ends, so that a longer name beginning with the same word does not match.
  await tap(row(/^More$/));
  await tap(row('Lounge and events'));
  await tap(row(/^Your relationship manager/));
  await heading('Enter your one-time code').waitFor();
  // Whoever leaves the code prompt is back in the lounge and has seen nothing of the manager.
  await pressPhoneBack();
  await title('Your lounge').waitFor();
  // The refusal comes only after the code was accepted. The next attempt asks for a code again;
  // the earlier one is not reused.
  bank.trouble('rmIntroDetail/getRMDetails', 'refusal');
  await tap(row(/^Your relationship manager/));
  await giveCodeByMessage();
  await title('Sorry, something went wrong!').waitFor();
  await look('no manager');
  await press('Call the hotline');
  await title('Get in touch').waitFor();
  await press('Back');
  await title('Your lounge').waitFor();
  await tap(row(/^Your relationship manager/));
  await giveCodeByMessage();
  await title('Ellis Warrick').waitFor();
  await look('manager');
  await press('Save contact card');
  await look('contact');
  await press('Save');
  await tap(row('Connect via WhatsApp'));
  await read(/opens WhatsApp, to write to 555/);
  await tap(row('Leave a message'));
  await press('Accept and chat');
  // The chat asks for its own code, although one was given to see the manager.
  await giveCodeByMessage();
  await title('Chat with Ellis Warrick').waitFor();
  await look('chat with the manager');
  await answer('Close');
  await press('Schedule an appointment');
  await title('Book a meeting').waitFor();
  await press('Back');
  await title('Ellis Warrick').waitFor();
  await press('Back');
  await title('Your lounge').waitFor();
  await press('Back');
  await title('More').waitFor();
  expect(complaints).toEqual([]);
});
