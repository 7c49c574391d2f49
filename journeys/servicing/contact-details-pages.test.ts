/** How the bank reaches its customers, on design-system pages. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  complaints,
  fill,
  giveCodeByMessage,
  heading,
  homeSheet,
  lastRow,
  look,
  open,
  page,
  press,
  pressPhoneBack,
  read,
  sent,
  start,
  takeWay,
  tap,
  title,
  unexpected,
} from '../support/journey';

/**
 * One request carries all the changes, so its count tells how often the bank was asked.
 */
const update = 'profileUpdate/updateProfile';

/**
 * Expects the review page to be open, and ends once the code is given; what the bank answers is
 * for the caller to read.
 */
async function proveItself(): Promise<void> {
  await press('Confirm');
  await giveCodeByMessage('2468101214');
}

it('changes e-mail, phone and addresses together, from the settings and back', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  await takeWay('Profile and settings');
  await tap(lastRow('Profile and accounts'));
  await tap(lastRow('Contact details'));
  await read('r••••••••••e@example.com');
  await look('details');
  await press('Yes, all correct');
  await read('Thank you for checking your details.');
  // The thanks alone would not show that the question is gone, so the button has to leave the page
  // too.
  await button('Yes, all correct').waitFor({ state: 'detached' });
  await look('looked through');

  // The form must open even when this list is refused. The journey then leaves and comes in afresh
  // before it uses the country search.
  bank.trouble('profileUpdate/sanctionCountryList', 'refusal');
  await press('Change your details');
  await title('Change your details').waitFor();
  await press('Back');
  await button('Change your details').waitFor();
  await press('Back');
  await title('Profile and accounts').waitFor();
  await tap(lastRow('Contact details'));
  await press('Change your details');
  await title('Change your details').waitFor();
  await read('We send new cards where your letters go.');
  await look('form');
  // Nothing has been changed yet, so there is nothing to check.
  expect(await button('Check your changes').isDisabled()).toBe(true);

  await tap(lastRow(/^E-mail address/));
  await fill({ 'E-mail address': 'robin@home' });
  // Past the button that clears it.
  await page.keyboard.press('Tab');
  await page.keyboard.press('Tab');
  await read('Enter an address like name@example.com.');
  await look('e-mail with a fault');
  await press('Help');
  await look('help');
  await answer('Close');
  // An apostrophe before the @ is allowed, and must reach the bank unaltered, as the last look at
  // its record shows.
  await fill({ 'E-mail address': "r.o'sample@home.example", 'Second e-mail address': 'robin@work.example' });
  await page.keyboard.press('Enter');
  await title('Is this your address?').waitFor();
  await press('I have opened the link');
  await read("The link hasn't been opened yet.");
  await look('a new e-mail address');
  await press('Send it again');
  await read('We have written to you again.');
  // The first press after each message finds the link unopened and the second finds it opened.
  // Sending it again begins this anew, hence two presses here.
  await press('I have opened the link');
  await press('I have opened the link');
  await read("r.o'sample@home.example");

  await tap(lastRow(/^Home number/));
  await tap(lastRow(/^Country/));
  await page.getByRole('searchbox').fill('iran');
  await read('Nothing found');
  // Capitals make no difference to the search.
  await page.getByRole('searchbox').fill('GERM');
  await answer('Germany +49');
  await read('+49');
  await fill({ 'Home number': '30 1234567' });
  await look('a foreign number');
  await press('Save');

  await tap(lastRow(/^Home address/));
  await look('home address');
  // From here the letters have an address of their own, with its own row in the form and its own
  // limits.
  await tap(page.getByRole('switch'));
  // Too long for letters.
  await fill({ 'Address line 1': 'Flat 8B, Tower 2 of the North Wing', 'Address line 3': '20 Pier Road' });
  await press('Save');
  await read('Please check');
  // The first line has 34 characters. The home address takes them, but the address for letters
  // allows 30, and that fault in another row holds back the whole form.
  expect(await button('Check your changes').isDisabled()).toBe(true);
  await tap(lastRow(/^Address for letters/));
  await read('Please use no more than 30 characters.');
  // Only the first line is replaced. The others came over from the home address, which is why the
  // details later read 'PO Box 9, Harbour Heights, 20 Pier Road'.
  await fill({ 'Address line 1': 'PO Box 9' });
  await press('Save');
  await look('form, filled');

  await press('Back');
  await title('Leave without saving?').waitFor();
  await look('leaving');
  await press('No, stay');
  await press('Check your changes');
  // The space typed in '30 1234567' is dropped and the country code put in front.
  await read('+49 301234567');
  await look('review');
  await press('Confirm');
  await heading('Enter your one-time code').waitFor();
  await pressPhoneBack();
  await heading('Enter your one-time code').waitFor({ state: 'hidden' });
  // Going back from the code page must leave the bank unasked, although Confirm was pressed.
  expect(sent(update)).toBe(0);
  bank.trouble(update, 'refusal');
  await proveItself();
  await title('Nothing has been changed').waitFor();
  await look('refused');
  await press('Close');
  // The refusal has kept the changes, so Confirm can be pressed again at once. Two quick clicks
  // must still lead to one code page and one request.
  await button('Confirm').dblclick();
  await giveCodeByMessage('2468101214');
  await title('Your details have been changed').waitFor();
  await look('changed');
  // One request was refused and one went through; a third would mean that the double click had
  // counted twice.
  expect(sent(update)).toBe(2);
  expect(bank.customer('demo').contact.email).toBe("r.o'sample@home.example");

  await press('Done');
  await title('Profile and accounts').waitFor();
  await tap(lastRow('Contact details'));
  await read(/PO Box 9, Harbour Heights, 20 Pier Road/);
  await look('details afterwards');
  await press('Back');
  await title('Profile and accounts').waitFor();
  expect(unexpected()).toEqual([]);
});

it('says what the bank has not taken, and where to look when no word comes', async () => {
  await start({ market: 'SG', customer: 'demo', phone: { viewport: { width: 320, height: 700 } } });
  bank.trouble('getProfileDetails/contactDetails', 'unheard');
  await open();
  await takeWay('Contact details');
  await title("We couldn't load your contact details.").waitFor();
  await look('small, unavailable');
  await press('Try again');
  await read(/12 Orchid Lane/);
  await look('small, details');

  // Needs the contact details on the screen and leaves the form open with one change in it. It is
  // called anew after the reload and after the first result, because neither keeps the number in
  // the form.
  const changeMobile = async () => {
    await press('Change your details');
    await tap(lastRow(/^Mobile number 1/));
    // Somebody else has this number.
    await fill({ 'Mobile number 1': '95550143' });
    await press('Save');
  };
  await changeMobile();
  await tap(lastRow(/^E-mail address/));
  await fill({ 'E-mail address': 'robin@home.example' });
  await press('Save');
  // Gives up the new e-mail address without proving it.
  await press('Keep my old address');
  await tap(lastRow(/^Office address/));
  await fill({ 'Address line 1': '1 Pier Road', 'Postal code': '049213' });
  await look('small, office address');
  await press('Save');
  await look('small, form');
  await press('Check your changes');
  // A reload drops the changes that were not yet confirmed and leads back to the details.
  await page.reload();
  await read(/12 Orchid Lane/);

  await changeMobile();
  await tap(lastRow(/^Home number/));
  await fill({ 'Home number': '65550177' });
  await press('Save');
  await press('Check your changes');
  await proveItself();
  // The home number is free and the mobile number is taken, so the bank accepts one of two
  // changes.
  await title('Some of your details have been changed').waitFor();
  await look('small, partly changed');
  // From a result the phone's own back goes home, not into the form that has been dealt with.
  await pressPhoneBack();
  await homeSheet().waitFor();

  await takeWay('Contact details');
  await changeMobile();
  await press('Check your changes');
  await proveItself();
  // This time the taken number is the only change, so nothing is left that could have succeeded.
  await title('Your details have not been changed').waitFor();
  await look('small, not changed');
  await press('Done');
  await press('Change your details');
  await tap(lastRow(/^Home number/));
  // An emptied field is a change of its own: it removes the number.
  await fill({ 'Home number': '' });
  await press('Save');
  await press('Check your changes');
  // Nor does a yes alone say which parts are changed.
  bank.trouble(update, 'bare');
  await proveItself();
  await heading("We don't know whether this went through").waitFor();
  await answer();
  // The offer to add a number shows that the removal did go through, though the result page could
  // not say so.
  await read('Add: Home number');
  await look('small, without a home number');
});

it('leads back to what the customer could not do without an address', async () => {
  await start({ market: 'SG', customer: 'demo-back' });
  // Set before the app opens, so that it meets an address without a postal code.
  bank.customer('demo-back').contact.postcode = '';
  await open();
  await takeWay('Reactivate accounts');
  await tap(lastRow('Add your address'));
  await button('Change your details').waitFor();
  await press('Back');
  // Leaving the details without a change leads back here, and the row still asks for the address.
  await tap(lastRow('Add your address'));
  await press('Change your details');
  await tap(lastRow(/^Home address/));
  await fill({ 'Postal code': '049213' });
  await press('Save');
  await press('Check your changes');
  await proveItself();
  await press('Done');
  // Done returns to the task that was interrupted, now past its obstacle, and not to the contact
  // details.
  await title('Select accounts to reactivate').waitFor();
  await press('Back');
  await homeSheet().waitFor();
  expect(complaints).toEqual([]);
});
