/*
 * Walks through meetings with a relationship manager at a simulated bank: picking a time, topics
 * and place, reviewing, booking and cancelling. The first journey remembers a time and its day,
 * and uses them to see that the time disappears with the booking and returns with the
 * cancellation. The second loses the answer to a booking and finds the meeting in the list all the
 * same. The others open the screen by its address, with a name to be shown as plain text, with
 * somebody else's manager, and for a customer who has none.
 */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  look,
  lookAtBothSizes,
  open,
  openScreen,
  page,
  press,
  pressPhoneBack,
  read,
  refuseRepeat,
  sent,
  start,
  takeWay,
  tap,
  title,
  unexpected,
} from '../support/journey';

/**
 * Only buttons named by nothing but hours and minutes count, such as 09:30, so other buttons in
 * the same groups aren't taken for times.
 */
const times = () => page.getByRole('group').getByRole('button', { name: /^\d\d:\d\d$/ });
const day = () => page.getByRole('heading', { name: /local time of the branch/ }).innerText();

it('books a meeting with the relationship manager, once, and cancels it', async () => {
  // The phone is in another time zone than the branch.
  await start({ customer: 'demo-wealth' });
  await openScreen('postlogin/menu/settings100');
  await title('Settings').waitFor();
  await press('Your relationship manager');
  await read('With Ellis Warrick, your relationship manager');
  await times().first().waitFor();
  await lookAtBothSizes('time');
  // Time and day are noted before anything is booked, because the later checks ask for exactly
  // this pair.
  const time = (await times().first().innerText()).trim();
  const today = await day();
  // The day has to match as well. If the booked time was the last of its day, the screen may open
  // on another day, where the same hour says nothing about this booking.
  const isOffered = async () =>
    (await day()) === today && (await page.getByRole('button', { name: time, exact: true }).count()) > 0;
  await tap(times().first());
  await press('Continue');

  await title('About your meeting').waitFor();
  // No topic is chosen yet, so there must be no way on.
  expect(await button('Continue').isDisabled()).toBe(true);
  await press('Investments');
  await press('Borrowing');
  await tap(page.getByRole('radio', { name: 'In person' }));
  await read('12 Harbour Road');
  await look('topics');
  // Whoever slips and taps twice still sees what he books.
  await button('Continue').dblclick();
  await title('Check your meeting').waitFor();
  await read(`, ${time}`);
  await read('Investments, Borrowing');
  await look('review');
  // Going back must keep topics and place, since the next press continues without choosing them
  // again.
  await pressPhoneBack();
  await title('About your meeting').waitFor();
  await press('Continue');

  bank.trouble('rmAppointment/book', 'refusal');
  await press('Book the meeting');
  await answer('OK');
  await read("We couldn't book your meeting.");
  await look('refused');
  await button('Book the meeting').dblclick();
  await title('Your meeting is booked').waitFor();
  await read(time);
  await look('booked');
  // One request was refused and one succeeded. The double click on the second attempt must not
  // have added a third.
  expect(sent('rmAppointment/book')).toBe(2);

  // The time is gone until the meeting is cancelled, and so is a day without any other.
  await press('Done');
  await title('Jordan Ashby').waitFor();
  await openScreen('rmappointment');
  // The check after this reads the page once. Without waiting for the times, an empty page would
  // look as if the time were taken.
  await times().first().waitFor();
  expect(await isOffered()).toBe(false);
  await press('Your meetings');
  await read('Meeting with Ellis Warrick');
  await look('meetings');
  await press('Cancel this meeting');
  await look('cancel');
  await answer('Yes, cancel it');
  await read('Cancelled');
  await look('cancelled');
  await press('Back');
  await times().first().waitFor();
  // Polled because the check itself doesn't wait, and the freed time need not be there at the
  // first look.
  await expect.poll(isOffered).toBe(true);
  expect(unexpected()).toEqual([]);
});

it('comes from the investments, and looks what has become of a booking whose answer was lost', async () => {
  await start({ customer: 'demo-wealth' });
  await open();
  await takeWay('Investments');
  await press('Meet your relationship manager');
  await tap(times().last());
  await press('Your meetings');
  await read('You have no meeting booked.');
  await press('Back');
  // He goes on without picking a time again, so the one chosen before the visit to his meetings
  // must have been kept.
  await press('Continue');
  await press('Investments');
  await press('Continue');
  await read('Online meeting with Ellis Warrick');
  // The second of two requests finds the time taken, by the first.
  refuseRepeat('rmAppointment/book');
  await press('Book the meeting');
  await read('Your meetings show what is booked.');
  await page.keyboard.press('Escape');
  await read('Online meeting with Ellis Warrick');
  // The letter with the link is in the bank's books, which shows that the meeting was booked
  // although the app couldn't say so.
  expect(bank.customer('demo-wealth').letters.at(-1)?.code).toBe('MEETING_LINK');
  await press('Back');
  await title('Book a meeting').waitFor();
  await press('Back');
  await title('Your investments').waitFor();
});

it('shows the name in the address as text, and who the bank says it is', async () => {
  await start({ customer: 'demo-wealth' });
  bank.trouble('rmAppointment/details', 'fault');
  // Decoded, the name reads <b>$&</b>. It would turn bold if it were taken for HTML, and $& would
  // be replaced if it served as a replacement text in JavaScript. As the bank's details fail at
  // first, this name is what the page has to show.
  await openScreen('rmappointment?RMSOEID=RM0001,RM0417&RMNAME=%3Cb%3E%24%26%3C%2Fb%3E');
  await read('With <b>$&</b>, your relationship manager');
  await press('Try again');
  await read('With Ellis Warrick, your relationship manager');
});

it('lets nobody meet the relationship manager of others', async () => {
  await start({ customer: 'demo-wealth' });
  await openScreen('rmappointment?RMSOEID=RM0001&RMNAME=Somebody');
  await read(/^This relationship manager doesn't look after you/);
  // The name from the address must not appear beside the refusal, or a link could make the bank
  // seem to vouch for anybody.
  expect(await page.getByText('Somebody').count()).toBe(0);
});

it('says so to whoever has no relationship manager', async () => {
  await start({ signedOn: true });
  await openScreen('rmappointment');
  await read(/^You don't have a relationship manager yet/);
  await look('nobody');
});
