/** The two soft tokens in the legacy pages: from the first unlock code to codes that the bank takes, and to their end. */
import { afterEach, expect, it } from 'vitest';
import { barriers } from '../support/accessibility';
import { openLegacyHome } from '../support/legacy-home';
import { changeRules } from '../support/market';
import { type Journey, picture, startJourney } from '../support/phone';

let journey: Journey;
afterEach(() => journey.end());

const press = (name: string) => journey.page.getByRole('button', { name, exact: true }).click();
const read = (text: string) => journey.page.getByText(text).waitFor();
const look = async (name: string) => {
  await picture(journey.page, `legacy soft token, ${name}`);
  expect(await barriers(journey.page)).toEqual([]);
};

const shown = () => journey.page.locator('.ui-page-active');

async function enter(codes: Readonly<Record<string, string>>): Promise<void> {
  for (const [label, code] of Object.entries(codes))
    await shown().getByLabel(label, { exact: true }).pressSequentially(code);
}

async function openMenu(row: string): Promise<void> {
  await press('Menu');
  await press(row);
}

/** Whether the bank takes the code as a proof of identity. */
async function isTaken(code: string): Promise<boolean> {
  const call = (form: object) =>
    journey.page.evaluate<Record<string, string>>(
      `CS.AppController(${JSON.stringify({ appname: 'kettro', pagename: 'mfaTrial', formModel: form })})`,
    );
  const { fek } = await call({ proof: 'threeMethods' });
  const { status } = await call({ _flowExecutionKey: fek, _eventId: 'submit', otpQuestionText: code });
  return status === 'success';
}

async function readCode(): Promise<string> {
  const code = await journey.page.locator('.new-code').innerText();
  await press('OK');
  return code;
}

async function openHome(): Promise<void> {
  journey = await startJourney({ signedOn: true });
  await openLegacyHome(journey);
}

/** What the market says of the DudiVezo. */
const chooseEngine = (info: object) =>
  journey.page.evaluate(`Object.assign(KT.getdudiVezoInfo(), ${JSON.stringify(info)})`);

const chooseCode = (code: string) => enter({ 'New unlock code': code, 'Once more': code });

it("gives the customer a DudiVezo, by the bank's own engine", async () => {
  await openHome();
  await chooseEngine({ isVascoEnabled: 'false' });
  await openMenu('Dudivezo Self Service');
  await look('offer');
  await press('Continue');
  await look('terms');
  await press('I Agree');
  await enter({ 'New unlock code': '135790', 'Once more': '135791' });
  await read("Code don't match");
  await look('mismatch');
  await enter({ 'Once more': '135790' });
  await press('Continue');
  await read('DudiVezo is ready');
  await look('ready');
  await press('Continue');

  await openMenu('Generate OTP');
  await enter({ 'Enter Zorv Pass Unlock Code': '135791' });
  await press('Confirm');
  await read('Please enter the Unlock Code exactly');
  await look('wrong code');
  await press('Forgot Unlock Code?');
  await press('Yes');
  await enter({ 'Enter One-Time Password': '246810' });
  await press('Continue');
  await chooseCode('864209');
  await press('Save');
  await read('Your unlock code is changed');
  await press('Continue');

  await openMenu('Generate OTP');
  await enter({ 'Enter Zorv Pass Unlock Code': '864209' });
  await press('Confirm');
  await look('code');
  expect(await isTaken(await readCode())).toBe(true);

  await openMenu('Dudivezo Self Service');
  await press('Your PINs are refused?');
  await look('resynchronisation');
  await press('Synchronise');
  await read('DudiVezo is in step');
  await press('Continue');

  await openMenu('Generate OTP');
  await openMenu('Dudivezo Self Service');
  await look('self service');
  await press('Remove DudiVezo from this phone');
  await press('Yes');
  await read('Hello, Robin Sample');
  await openMenu('Dudivezo Self Service');
  await read('All you need is an unlock code');
  expect(journey.complaints).toEqual([]);
});

it('goes on after the sign-on with a registration that was begun before it, by the DIGIPASS engine', async () => {
  journey = await startJourney();
  const { page, address } = journey;
  // He is offered no other way to sign on in between.
  await changeRules(page, { isTouchIDEligible: 'false' });
  await page.goto(`${address}QVRWEB/ktcoreindex?locale=en#signon`);
  await press('Register for One-Time PIN');
  await chooseEngine({ isVascoEnabled: 'true' });
  await press('Continue');
  const signOn = async () => {
    await enter({ 'User ID': 'demo', Password: 'Quenlo2026' });
    await press('Sign On');
  };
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

  await press('Menu');
  await press('Sign off');
  await page.getByRole('dialog').getByRole('button', { name: 'Sign off' }).click();
  await press('Generate One-Time PIN');
  await press('Forgot Unlock Code?');
  await press('Yes');
  await signOn();
  await press('Forgot your unlock code?');
  expect(journey.complaints).toEqual([]);
});

it('gives the customer a DIGIPASS', async () => {
  await openHome();
  await openMenu('DIGIPASS');
  await look('DIGIPASS offer');
  await press('Set up DIGIPASS');
  await chooseCode('123456');
  await press('Continue');
  await read("That's too easy to guess");
  await look('weak code');
  await journey.page.getByLabel('New unlock code').fill('135790');
  await journey.page.getByLabel('Once more').fill('135790');
  await press('Continue');
  await read('Your DIGIPASS is ready');
  await press('Continue');

  await openMenu('DIGIPASS');
  await look('DIGIPASS self service');
  await press('Generate a code');
  await enter({ 'Enter your unlock code': '135791' });
  await press('Continue');
  await read('The unlock code is wrong');
  await enter({ 'Enter your unlock code': '135790' });
  await press('Continue');
  expect(await isTaken(await readCode())).toBe(true);

  await press('Cancel');
  await press('Your codes are refused?');
  await read('The clock of your DIGIPASS is right again.');
  await press('Ok');
  await press('Remove DIGIPASS from this phone');
  await press('Yes');
  await press('Set up DIGIPASS');
  expect(journey.complaints).toEqual([]);
});
