/** The e-signature, from its PIN to a transaction of online banking, and its end. */
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import { signatureOf } from '#stand-ins/bank/books/certificates';
import {
  bank,
  fill,
  giveCodeByMessage,
  homeSheet,
  look,
  open,
  page,
  passStepUp,
  press,
  pressPhoneBack,
  read,
  start,
  takeWay,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * The PIN that counts in both tests. `000000` stands for the wrong one, and in the first test also
 * for the one that a refused renewal must not bring into force.
 */
const pin = '270519';

// One customer goes through all stages, and each needs what the last one left: a certificate near
// its end, its renewal, a changed PIN and at last no signature. A stage can't be moved or run
// alone.
it(
  'enables the e-signature, renews it before its end, signs a transaction, changes the PIN and disables it',
  { timeout: 120_000 },
  async () => {
    await start({ market: 'HK', customer: 'demo' });
    const customer = bank.customer('demo');
    await open();
    // On the phone's own screens he was about to send more than he can without it.
    await takeWay('Sign larger transfers');
    await title('Sign with your phone').waitFor();
    await look('introduction');
    await press('Enable Signature');
    await giveCodeByMessage();
    await fill({ 'New PIN': pin, 'Repeat the new PIN': pin });
    await look('PIN');
    await press('Continue');
    await title('Successfully enabled Digital e‑Signature').waitFor();
    await look('enabled');
    // Kept for the check after the renewal, which reads the new certificate from this same object.
    // A renewal that put another object in its place would go unnoticed here.
    const signature = signatureOf(customer);
    // Only the end is moved, to 12 days from today, which is the number the reminder below has to
    // name.
    signature.certificate = { ...signature.certificate!, expiresOn: addDays(today(), 12) };
    await press('Done');
    await homeSheet().waitFor();
    // He comes back to the place he left, not to the top, where `scrollTop` would be 0. It is
    // polled because the sheet may show before it has scrolled.
    await expect.poll(() => homeSheet().evaluate((sheet) => sheet.scrollTop)).toBeGreaterThan(0);

    await takeWay('E-signature');
    await read('Your eSignature will expire in 12 day(s)');
    await look('reminder');
    await press('Continue');
    // A renewal that fails leaves the present one in use.
    bank.trouble('eSignatureEnroll/ktro_eSignPIN', 'refusal');
    await tapRow('Update e-signature');
    await giveCodeByMessage();
    await fill({ 'New PIN': '000000', 'Repeat the new PIN': '000000' });
    await press('Continue');
    await title("That didn't work").waitFor();
    await look('not renewed');
    await press('OK');
    // The row is still there after the failure, and this try goes through although nobody has
    // called the trouble off: the refusal holds for one reply.
    await tapRow('Update e-signature');
    await giveCodeByMessage();
    await fill({ 'New PIN': pin, 'Repeat the new PIN': pin });
    await press('Continue');
    await press('Done');
    await homeSheet().waitFor();
    await takeWay('E-signature');
    await read('Reset e-Signature PIN');
    // The new term counts from the day of renewal, not from the old end: 365 days, not 377.
    expect(signature.certificate.expiresOn).toEqual(addDays(today(), 365));
    // `count()` doesn't wait, so it tells something only because the settings have been read just
    // before.
    expect(await page.getByRole('button', { name: 'Update e-signature' }).count()).toBe(0);

    await tapRow('Authorise an online transaction');
    await read('Kim Harper');
    await look('transaction');
    await pressPhoneBack();
    // Going back decides nothing: the transaction still waits and can be opened again.
    await tapRow('Authorise an online transaction');
    await read('Kim Harper');
    await press('Authorise');
    await fill({ PIN: '000000' });
    await press('Continue');
    await read('This is not your e-signature PIN.');
    await look('wrong PIN');
    await press('OK');
    // One wrong PIN is counted but blocks nothing, and the transaction can still be authorised
    // below with the right one.
    expect(signatureOf(customer).wrongPins).toBe(1);
    await tapRow('Authorise an online transaction');
    await press('Authorise');
    await fill({ PIN: pin });
    await press('Continue');
    await title('Authentication Successful').waitFor();
    await look('authorised');
    const [account] = customer.books.accounts('current');
    // The authorised payment has reached the books, as the first posting of his first current
    // account.
    expect(customer.books.postings(account!)[0]).toMatchObject({ counterpart: 'Kim Harper' });
    await press('Done');

    await takeWay('E-signature');
    await read('Reset e-Signature PIN');
    await look('settings');
    await tapRow('Reset e-Signature PIN');
    await fill({ PIN: pin });
    await press('Continue');
    await fill({ 'New PIN': '481516', 'Repeat the new PIN': '481516' });
    await press('Continue');
    await press('Close');
    await tapRow('Disable e-Signature PIN');
    await look('question');
    await press('Yes, disable');
    // The PIN chosen a moment ago has to work here, which shows that the change has reached the
    // bank.
    await fill({ PIN: '481516' });
    await press('Continue');
    await giveCodeByMessage();
    await title('Successfully disabled Digital e‑Signature').waitFor();
    await look('disabled');
    expect(signatureOf(customer).certificate).toBeUndefined();
    await press('Done');
    await homeSheet().waitFor();

    await takeWay('Transfer money');
    await tapRow(/Elm Court Lettings/);
    // The same customer now has no signature. The step-up is passed, and still the 6000 is held
    // back, with a sentence that names the missing signature as the reason.
    await fill({ Amount: '6000' });
    await tapRow(/^Purpose/);
    await tapRow(/Rent/);
    await press('Next');
    await press('Pay');
    await passStepUp(page.getByText(/^Without an e-signature/));
    await look('too much without it');
    // The pattern names the refusals that this journey has provoked itself; any other complaint
    // fails the test.
    expect(unexpected(/WRONG_PIN|REFUSED|NO_ESIGNATURE/)).toEqual([]);
  },
);

it(
  'blocks the e-signature after three wrong PINs, also where the PIN is changed',
  { timeout: 60_000 },
  async () => {
    await start({ market: 'HK', customer: 'demo' });
    await open();
    await takeWay('E-signature');
    await press('Enable Signature');
    await giveCodeByMessage();
    await fill({ 'New PIN': pin, 'Repeat the new PIN': pin });
    await press('Continue');
    await press('Done');
    await homeSheet().waitFor();
    await takeWay('E-signature');
    // The first two wrong PINs get the same answer, and the third blocks. The page is closed and
    // opened anew each time, so the count must outlast it.
    for (const answer of ['This is not your PIN', 'This is not your PIN', 'Your e-signature is blocked']) {
      await tapRow('Reset e-Signature PIN');
      await fill({ PIN: '000000' });
      await press('Continue');
      await read(answer);
      await press('Close');
    }
    await tapRow('Reset e-Signature PIN');
    // Even the right PIN is refused now; otherwise the block would be no more than a message.
    await fill({ PIN: pin });
    await press('Continue');
    await read('Your e-signature is blocked');
    expect(signatureOf(bank.customer('demo')).isBlocked).toBe(true);
  },
);

it('asks before it takes the place of an e-signature on another phone', async () => {
  await start({ market: 'HK', customer: 'demo' });
  const phone = { deviceID: 'other', manufacturer: 'Meridian', model: 'M5' };
  // Puts a signature of another phone straight into the bank's books, so that this phone finds one
  // it didn't make.
  signatureOf(bank.customer('demo')).accept({ phone, serial: '1', publicKey: '' });
  await open('?link=LUMORA_CFCA_eSignSettingPage');
  await read('You have an active eSignature on Meridian M5.');
  await look('another phone');
  await press('No');
  await homeSheet().waitFor();
  // His no has to leave the other phone's certificate as it was, not merely close the page.
  expect(signatureOf(bank.customer('demo')).certificate?.phone).toEqual(phone);
});
