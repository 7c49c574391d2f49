/*
 * Takes a signed-on customer through the address form in Australia, Russia, Britain and Taiwan,
 * from the first field to the changed details. Each journey calls `start`, then `openForm`, fills
 * the blocks of the form by their accessible names and presses Save. From there the sheet asks for
 * one code per change, and `confirm` must be called in the order in which the sheet names the
 * changes. `bank` holds the customer's record and the troubles planted for later requests, so a
 * trouble has to be set before the press that sends its request.
 */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  complaints,
  dialog,
  fill,
  giveUnlockCode,
  heading,
  look,
  openScreen,
  page,
  press,
  read,
  requests,
  setUpSoftToken,
  start,
  tap,
  tapRow,
  title,
  type,
} from '../support/journey';

const small = { viewport: { width: 320, height: 640 } };

/**
 * The customer must be signed on already. The soft token is set up on the way, and its unlock code
 * stands between the details and the form.
 */
async function openForm(): Promise<void> {
  await openScreen('demographic-update/demo-update-100');
  await press('Change your details');
  await setUpSoftToken();
  await giveUnlockCode();
  await title('Change your details').waitFor();
}

/** From the list that opens over the page. */
async function pick(label: string, entry: string | RegExp, search?: string): Promise<void> {
  // The row is found by its whole label, such as 'Home address, City', since several address
  // blocks have fields of the same name.
  await tapRow(label);
  if (search) await dialog().getByRole('searchbox').fill(search);
  // `exact` counts for strings only: without it '5' would also match a building 15. A regular
  // expression is used as it is, so /^12 Wattle/ needs just the beginning.
  await tap(dialog().getByRole('button', { name: entry, exact: true }));
  // The next pick looks for a dialog again, and would find this one if it were still closing.
  await dialog().waitFor({ state: 'hidden' });
}

const unfold = (block: string) => tap(page.locator('summary', { hasText: block }));

/**
 * A tap only flips the switch. For the block that has the letters already it turns them off, which
 * the Russian journey uses to be asked for a choice.
 */
const sendLettersTo = (block: string) =>
  tap(page.getByRole('switch', { name: `${block}, Send letters here` }));

/** The sheet says which change the code is for. */
async function confirm(change: string, code = '246810'): Promise<void> {
  // Waiting for the name of the change keeps the code from being typed into the sheet of the
  // change before.
  await read(change, dialog());
  await read(/We have sent a code to/, dialog());
  await type({ 'Code for this change': code });
}

it('finds an Australian address, and confirms each change with a code of its own', async () => {
  await start({ market: 'AU', signedOn: true });
  await openForm();
  await look('Australia');
  await fill({ 'E-mail address': 'robin@home.example' });
  await pick('Home address, Search', /^12 Wattle/, 'wattle');
  await tap(page.getByRole('switch', { name: 'Send letters to another address' }));
  await fill({ 'Address for letters, Address line 1': 'PO Box 9' });
  await look('Australia, filled');
  await press('Save');
  // After a wrong code the sheet stays with the same change, so the e-mail address is confirmed
  // once more below.
  await confirm('robin@home.example', '111111');
  await read('This is not the code.');
  await look('wrong code');
  await confirm('robin@home.example');
  await read('Confirmed');
  await confirm('12 Wattle Street');
  // Three changes are pending: e-mail, home address and address for letters. Two codes have been
  // taken, so this is the third.
  await read('3 of 3');
  // Who leaves begins anew.
  await press('Close');
  // Two accepted codes have changed nothing at the bank: it gets the details only when all three
  // are confirmed. The next Save therefore asks for every code again.
  expect(bank.customer().contact.email).toBe('robin.sample@example.com');
  await press('Save');
  for (const change of ['robin@home.example', '12 Wattle Street', 'PO Box 9']) await confirm(change);
  await heading('Your details have been changed').waitFor();
  await look('Australia, changed');
  await press('Done');
  await read(/PO Box 9/);
  expect(complaints).toEqual([]);
});

it('lets a customer write his address himself where the partner can not be asked', async () => {
  await start({ market: 'AU', signedOn: true, phone: small });
  // The real rules are fetched and passed on without the one entry. The replacement needs the
  // exact text, comma included; were it written otherwise, the rules would go through unchanged.
  await page.route('**/BusinessRules.json', async (route) => {
    const rules = await (await route.fetch()).text();
    await route.fulfill({ body: rules.replace('"sensisJwtApproach":true,', '') });
  });
  await openForm();
  await press('Home address, Search for another address ');
  await dialog().getByRole('searchbox').fill('wattle');
  await read("We can't search for addresses now. You can write yours yourself.");
  await look('small, no search');
  await answer('I cannot find my address on the list');
  await fill({ 'Address line 1': '9 Wattle Lane' });
  // Both troubles are set before Save but strike at different times: the code request fails at
  // once, the update only after the code is confirmed.
  bank.trouble('profileUpdate/updateProfile', 'refusal');
  bank.trouble('demoUpdateOtpVerification/generateOtpByFunction', 'refusal');
  await press('Save');
  await read(/We couldn't send you a code/);
  await look('small, no code');
  await press('Send another code');
  await read(/We have sent a code to/, dialog());
  await look('small, code');
  // Whether the bank has taken a code that it takes only once, nobody knows.
  bank.trouble('demoUpdateOtpVerification/validateOtpByFunction', 'lost');
  await confirm('9 Wattle Lane');
  await read(/Another one is on its way/);
  await confirm('9 Wattle Lane');
  await read('Nothing has been changed.');
  // With the rule gone the app must not even try the partner or the address service.
  expect(requests.filter((path) => path.startsWith('/partners') || path === '/address')).toEqual([]);
});

it('picks a Russian address from the classifier, level by level', async () => {
  await start({ market: 'RU', signedOn: true });
  await openForm();
  await unfold('Office address');
  await look('Russia');
  await pick('Home address, Region', 'Ryazan Region');
  await pick('Home address, City', 'Kasimov');
  await pick('Home address, Street', 'Sovetskaya Street', 'sov');
  await pick('Home address, Building', '5');
  // Region, city, street and building are not enough: the address lacks its postal code.
  expect(await button('Save').isDisabled()).toBe(true);
  await pick('Home address, Postal code', /^\d{6}$/);
  await pick('Office address, Country', 'Kazakhstan', 'kaz');
  // Outside Russia the region is typed and not picked from the classifier.
  await fill({ 'Office address, Region': 'Almaty' });
  await press('Remove this address');
  await unfold('Registered address');
  await sendLettersTo('Home address');
  await read('Please say which address our letters go to.');
  await sendLettersTo('Registered address');
  await look('Russia, filled');
  await press('Save');
  // Two codes, for the home address and the registered one. The office address that was begun and
  // removed asks for none.
  await confirm('Sovetskaya Street');
  await confirm('Registered address');
  await heading('Your details have been changed').waitFor();
  await look('Russia, changed');
  expect(complaints).toEqual([]);
});

it('keeps a British address beside one in English', async () => {
  await start({ market: 'UK', signedOn: true });
  await openForm();
  await look('Britain');
  await fill({ 'Home number': '2075550177' });
  await pick('Home address, Search', /^18 Harbour/, 'harbour');
  await unfold('Address in English');
  await pick('Address in English, Country', 'Spain', 'spa');
  await fill({
    'Address in English, House number': '4',
    'Address in English, Street': 'Calle del Mar',
    'Address in English, Town or district': 'Cadiz',
  });
  await sendLettersTo('Address in English');
  await look('Britain, filled');
  await press('Save');
  await confirm('2075550177');
  await confirm('18 Harbour Street');
  await confirm('Calle del Mar');
  await heading('Your details have been changed').waitFor();
  await press('Done');
  await read(/4 Calle del Mar/);
  await look('Britain, details');
  expect(complaints).toEqual([]);
});

it('shows what is too long in a Taiwanese address, and sends it once it is mended', async () => {
  await start({ market: 'TW', signedOn: true, phone: small });
  await openForm();
  // Nothing has been typed yet, so the complaint is about what the bank already holds.
  await read('Please use no more than 3 characters.');
  await look('small, Taiwan');
  await fill({ 'Home address, Lane': '219' });
  // Mending the lane alone does not free the button.
  expect(await button('Save').isDisabled()).toBe(true);
  await fill({ 'Home address, Floor': '12' });
  await pick('Home address, Street', 'Ai 4th Road');
  await unfold('Office address');
  await pick('Office address, City', 'Taipei City', 'taip');
  await pick('Office address, District', /^Da'an/);
  await fill({
    'Office address, Street': 'Anhe Road',
    'Office address, House number': '8',
    'Office address, Postal code': '106',
  });
  await look('small, Taiwan, filled');
  await press('Save');
  await confirm('Ai 4th Road');
  await confirm('Anhe Road');
  await heading('Your details have been changed').waitFor();
  await look('small, Taiwan, changed');
  expect(complaints).toEqual([]);
});
