/*
 * Follows the contact details from the yearly check through the form to the result page, for
 * changes that are taken, partly taken, refused or left without a clear answer. In Hong Kong and
 * Singapore `withScreens` has to run after `start` and before the first `openScreen`, since the
 * rules decide which pages appear. `openForm` sets up the soft token and so comes once in a
 * journey; later visits to the form need only the unlock code. What the pages say is compared with
 * the record that `bank` keeps.
 */
import { expect, it } from 'vitest';
import { contactDetailsOf } from '#stand-ins/bank/books/contact-details';
import {
  bank,
  button,
  changeContainerRules,
  complaints,
  fill,
  giveUnlockCode,
  heading,
  look,
  openScreen,
  page,
  press,
  read,
  setUpSoftToken,
  start,
  tap,
  title,
  unexpected,
  watchRecord,
} from '../support/journey';

/** These markets have design-system pages for it. */
const withScreens = () => changeContainerRules({ featureRules: { isLumoraDemoUpdateEnabled: false } });

async function openForm(): Promise<void> {
  await press('Change your details');
  await setUpSoftToken();
  await giveUnlockCode();
  await title('Change your details').waitFor();
}

it('confirms the details that the bank has, once a year', async () => {
  await start({ signedOn: true });
  await openScreen('postlogin/menu/settings100');
  await press('Contact details');
  await read('r••••••••••e@example.com');
  await look('details');
  await press('Yes, all correct');
  await heading('Thank you for checking your details').waitFor();
  await look('confirmed');
  await press('Done');
  await read('r••••••••••e@example.com');
  // `isVisible` does not wait. The line before makes sure that the details are back, or the
  // missing button would prove nothing.
  expect(await button('Yes, all correct').isVisible()).toBe(false);
  expect(complaints).toEqual([]);
});

it('changes e-mail, phone and addresses together, once the new e-mail address is proven', async () => {
  await start({ market: 'HK', signedOn: true });
  await withScreens();
  await openScreen('demographic-update/demo-update-100');
  await read('Harbour Heights');
  await look('details in Hong Kong');
  await openForm();
  await look('form');
  expect(await button('Save').isDisabled()).toBe(true);
  await fill({ 'E-mail address': 'robin@home.example', 'Office number': '98765432' });
  await fill({ 'Home number': '+852 2555 0177' });
  // This is about 98765432: it has eight digits but begins with 9. Beginning with 2, as 28765432
  // does, it is accepted.
  await read("Such numbers don't begin like this.");
  await fill({ 'Office number': '28765432', 'Office number, Extension': '12' });
  // A number isn't cut to what would fit.
  await read('This number has too few or too many digits.');
  // The country code had made the number too long: +852 2555 0177 has eleven digits, 25550177 the
  // eight that fit.
  await fill({ 'Home number': '25550177' });
  await tap(page.getByRole('switch', { name: 'Send letters to another address' }));
  await look('form, filled');
  await press('Save');
  await heading('Is this your address?').waitFor();
  await look('new e-mail address');
  await press('I have opened the link');
  await read("The link hasn't been opened yet.");
  // Set before the second press because that press both finds the link opened and sends the
  // changes.
  bank.trouble('profileUpdate/updateProfile', 'refusal');
  await press('I have opened the link');
  await read('Nothing has been changed.');
  // The address stays proven after the refusal, so saving again leads straight to the result.
  await press('Save');
  await heading('Your details have been changed').waitFor();
  await look('changed');
  await press('Done');
  await read('r•••n@home.example');
  expect(bank.customer().contact.email).toBe('robin@home.example');
  expect(unexpected()).toEqual([]);

  // Watching begins while the e-mail address is still there. It is then taken away, and adding the
  // same one must bring the record back to where it was, so no difference remains.
  const changed = watchRecord(() => contactDetailsOf(bank.customer(), bank.market));
  bank.customer().contact.email = '';
  await openScreen('demographic-update/demo-update-100');
  await press('Change your details');
  await giveUnlockCode();
  await fill({ 'E-mail address': 'robin@home.example' });
  await press('Save');
  await press('I have opened the link');
  await press('I have opened the link');
  // Adding a first address as the only change has a heading of its own.
  await heading('We have your e-mail address now').waitFor();
  expect(changed()).toEqual([]);
});

it('says which part the bank has not taken, and where to look when no word comes', async () => {
  await start({ market: 'SG', signedOn: true, phone: { viewport: { width: 320, height: 640 } } });
  await withScreens();
  await openScreen('demographic-update/demo-update-100');
  await read('12 Orchid Lane');
  await look('small, details');
  await openForm();
  await look('small, form');
  // Somebody else has this number.
  await fill({ 'E-mail address': 'robin@home.example', 'Mobile number 1': '95550143' });
  await tap(page.getByRole('radio', { name: 'Office address' }));
  await fill({ 'Address line 1': '1 Pier Road', 'Postal code': '049213' });
  await look('small, office address');
  await press('Save');
  await press('Keep my old address');
  await heading('Some of your details have been changed').waitFor();
  await look('small, partly changed');
  // The mobile number was refused and the new e-mail address given up, so both old values stand.
  // The office address is the part that was taken.
  expect(bank.customer().contact).toMatchObject({ phone: '5550142', email: 'robin.sample@example.com' });

  // Back from the result shows the details with the new address, not the form.
  await page.goBack();
  await read(/1 Pier Road/);
  await press('Change your details');
  await giveUnlockCode();
  await fill({ 'Mobile number 1': '95550143' });
  await press('Save');
  await heading('Your details have not been changed').waitFor();
  await look('small, not changed');
  await press('Done');
  await press('Change your details');
  await giveUnlockCode();
  await fill({ 'Home number': '65550177' });
  // The request arrives but its answer is of no use, so the page can promise neither success nor
  // failure.
  bank.trouble('profileUpdate/updateProfile', 'cut');
  await press('Save');
  await heading("We don't know whether this went through").waitFor();
  await look('small, unknown');
  // 65550177 with all but its last four digits hidden: the bank had taken the number after all.
  await read('+65 ••••0177');
});
