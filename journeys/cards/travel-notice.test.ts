/** A customer tells the bank where he travels with his cards, and takes it back. */
import { beforeEach, expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  chooseInLegacyMenu,
  complaints,
  dialog,
  field,
  fill,
  look,
  openLegacyHome,
  overhearForms,
  page,
  press,
  read,
  start,
  tap,
  turnTo,
} from '../support/journey';

beforeEach(async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  await chooseInLegacyMenu('Travel notices');
});

/**
 * Opens the list behind a field and takes the option from the dialog. A pattern such as /^\d+ /
 * stands for a day whose date the journey does not need to know.
 */
const choose = async (label: string, option: string | RegExp) => {
  await tap(field(label));
  await answer(option);
};

async function goTo(place: string): Promise<void> {
  await press('Select a Country');
  await press(place);
}

it('tells the bank of a trip, which no other trip with that card may overlap, and deletes it', async () => {
  // Listening starts before anything is sent, so the list holds the forms of both attempts to
  // confirm.
  const forms = await overhearForms();
  await read('Tell us where you are going');
  await look('none yet');
  await press('Add a trip');
  await choose('Which card are you taking?', /^Platinum Card/);
  await page.getByRole('checkbox', { name: 'Kim Harper' }).check();
  await goTo('North Korea');
  await dialog().getByText("Your cards don't work here").waitFor();
  // The notice is put away, and the list of countries is still open beneath it, so the next one
  // can be pressed directly.
  await answer();
  await look('countries');
  await press('Georgia');
  await press('Add another country');
  await turnTo('At home');
  await press('Sochi');
  await press('Delete');
  await look('deleting a place');
  await press('Delete Sochi');
  await choose('First day', /^\d+ /);
  // The trip is left without a last day, and the trip to Italy further down runs into it.
  await page.getByRole('checkbox', { name: "I don't know yet" }).check();
  await fill({ 'Budget (optional)': '1.234,50' });
  await look('trip');
  await press('Continue');
  // The point after RUB matches whatever blank stands there, such as one that does not break.
  await read(/RUB.1.234,50/);
  await look('review');

  bank.trouble('travelNotify', 'refusal');
  await press('Confirm');
  await read('We cannot do this for you at present.');
  await button('Confirm').dblclick();
  await read('We know about your trip');
  await look('done');
  // One form was refused and one went through, so the double click sent a single form.
  expect(forms.filter(({ _eventId }) => _eventId === 'confirm')).toHaveLength(2);

  await press('Done');
  await read(/^Georgia/);
  await tap(page.locator('summary'));
  await look('listed');

  await press('Add a trip');
  await choose('Which card are you taking?', /^Platinum Card/);
  await goTo('Italy');
  await choose('First day', /^\d+ /);
  await choose('Last day', /^\d+ /);
  await press('Continue');
  await press('Confirm');
  await dialog().getByText('These dates overlap').waitFor();
  await answer('Take another card');
  // Only the card is changed. The same days are accepted then, which shows that trips are compared
  // card by card.
  await choose('Which card are you taking?', /^Debit Card/);
  await press('Continue');
  await press('Confirm');
  await press('Done');

  await press('Delete');
  await look('deleting a trip');
  await press('Delete the trip to Georgia');
  // Waits until the first trip has left the list, so that the next press meets the list as it is
  // afterwards.
  await button('Delete the trip to Georgia').waitFor({ state: 'detached' });
  await press('Delete the trip to Italy');
  await read('Tell us where you are going');
  await press('Back');
  await read('Hello, Robin Sample');
  expect(complaints).toEqual([]);
});
