/** The two soft tokens in the legacy pages: from the first unlock code to codes that the bank takes, and to their end. */
import { expect, it } from 'vitest';
import {
  changeRules,
  chooseInLegacyMenu,
  complaints,
  look,
  open,
  openLegacyHome,
  page,
  press,
  read,
  signOffInLegacyMenu,
  signOn,
  start,
  type,
} from '../support/journey';

/** Whether the bank takes the code as a proof of identity. */
async function isTaken(code: string): Promise<boolean> {
  const call = (form: object) =>
    page.evaluate<Record<string, string>>(
      `CS.AppController(${JSON.stringify({ appname: 'kettro', pagename: 'mfaTrial', formModel: form })})`,
    );
  const { fek } = await call({ proof: 'threeMethods' });
  const { status } = await call({ _flowExecutionKey: fek, _eventId: 'submit', otpQuestionText: code });
  return status === 'success';
}

async function readCode(): Promise<string> {
  const code = await page.locator('.new-code').innerText();
  await press('OK');
  return code;
}

async function openHome(): Promise<void> {
  await start({ signedOn: true });
  await openLegacyHome();
}

/** What the market says of the DudiVezo. */
const chooseEngine = (info: object) =>
  page.evaluate(`Object.assign(KT.getdudiVezoInfo(), ${JSON.stringify(info)})`);

const chooseCode = (code: string) => type({ 'New unlock code': code, 'Once more': code });

it("gives the customer a DudiVezo, by the bank's own engine", async () => {
  await openHome();
  await chooseEngine({ isVascoEnabled: 'false' });
  await chooseInLegacyMenu('Dudivezo Self Service');
  await look('offer');
  await press('Continue');
  await look('terms');
  await press('I Agree');
  await type({ 'New unlock code': '135790', 'Once more': '135791' });
  await read("Code don't match");
  await look('mismatch');
  await type({ 'Once more': '135790' });
  await press('Continue');
  await read('DudiVezo is ready');
  await look('ready');
  await press('Continue');

  await chooseInLegacyMenu('Generate OTP');
  await type({ 'Enter Zorv Pass Unlock Code': '135791' });
  await press('Confirm');
  await read('Please enter the Unlock Code exactly');
  await look('wrong code');
  await press('Forgot Unlock Code?');
  await press('Yes');
  await type({ 'Enter One-Time Password': '246810' });
  await press('Continue');
  await chooseCode('864209');
  await press('Save');
  await read('Your unlock code is changed');
  await press('Continue');

  await chooseInLegacyMenu('Generate OTP');
  await type({ 'Enter Zorv Pass Unlock Code': '864209' });
  await press('Confirm');
  await look('code');
  expect(await isTaken(await readCode())).toBe(true);

  await chooseInLegacyMenu('Dudivezo Self Service');
  await press('Your PINs are refused?');
  await look('resynchronisation');
  await press('Synchronise');
  await read('DudiVezo is in step');
  await press('Continue');

  await chooseInLegacyMenu('Generate OTP');
  await chooseInLegacyMenu('Dudivezo Self Service');
  await look('self service');
  await press('Remove DudiVezo from this phone');
  await press('Yes');
  await read('Hello, Robin Sample');
  await chooseInLegacyMenu('Dudivezo Self Service');
  await read('All you need is an unlock code');
  expect(complaints).toEqual([]);
});

it('goes on after the sign-on with a registration that was begun before it, by the DIGIPASS engine', async () => {
  await start();
  // He is offered no other way to sign on in between.
  await changeRules({ isTouchIDEligible: 'false' });
  await open('QVRWEB/ktcoreindex?locale=en#signon');
  await press('Register for One-Time PIN');
  await chooseEngine({ isVascoEnabled: 'true' });
  await press('Continue');
  await signOn();
  await press('I Agree');
  await chooseCode('135790');
  await press('Continue');
  await read('DudiVezo is ready');
  await press('Continue');

  await page.evaluate(`CS.AppController({
    appname: 'kettro',
    pagename: 'mfaTrial',
    formModel: { proof: 'threeMethods' },
    callback: (reply) => KT.mfa.mfaUserFlowChecks(
      { ...reply, defaultMfa: '4' },
      { goOn: ({ status }) => (document.title = status) },
    ),
  })`);
  await read('Please enter your one time PIN to continue.');
  await look('authorisation');
  await press('Authorize');
  await page.waitForFunction(() => document.title === 'success');

  await signOffInLegacyMenu();
  await press('Generate One-Time PIN');
  await press('Forgot Unlock Code?');
  await press('Yes');
  await signOn();
  await press('Forgot your unlock code?');
  expect(complaints).toEqual([]);
});

it('gives the customer a DIGIPASS', async () => {
  await openHome();
  await chooseInLegacyMenu('DIGIPASS');
  await look('DIGIPASS offer');
  await press('Set up DIGIPASS');
  await chooseCode('123456');
  await press('Continue');
  await read("That's too easy to guess");
  await look('weak code');
  await page.getByLabel('New unlock code').fill('135790');
  await page.getByLabel('Once more').fill('135790');
  await press('Continue');
  await read('Your DIGIPASS is ready');
  await press('Continue');

  await chooseInLegacyMenu('DIGIPASS');
  await look('DIGIPASS self service');
  await press('Generate a code');
  await type({ 'Enter your unlock code': '135791' });
  await press('Continue');
  await read('The unlock code is wrong');
  await type({ 'Enter your unlock code': '135790' });
  await press('Continue');
  expect(await isTaken(await readCode())).toBe(true);

  await press('Cancel');
  await press('Your codes are refused?');
  await read('The clock of your DIGIPASS is right again.');
  await press('Ok');
  await press('Remove DIGIPASS from this phone');
  await press('Yes');
  await press('Set up DIGIPASS');
  expect(complaints).toEqual([]);
});
