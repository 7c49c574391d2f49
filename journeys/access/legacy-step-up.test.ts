/** A flow of the legacy pages asks for a further proof: it goes on after the right one, and can be left. */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { barriers } from '../support/accessibility';
import { openLegacyHome } from '../support/legacy-home';
import { type Journey, picture, startJourney } from '../support/phone';

let journey: Journey;

beforeEach(async () => {
  journey = await startJourney({ signedOn: true });
  await openLegacyHome(journey);
});

afterEach(() => journey.end());

const home = () => journey.page.getByText('Hello, Robin Sample').waitFor();
const press = (name: string) => journey.page.getByRole('button', { name, exact: true }).click();
const fill = (label: string, text: string) => journey.page.getByLabel(label).pressSequentially(text);
const look = async (name: string) => {
  await picture(journey.page, `legacy step-up, ${name}`);
  expect(await barriers(journey.page)).toEqual([]);
};

/** Begins the flow that asks for this proof. The view that it leads to counts as arrived. */
const begin = (proof: string) =>
  journey.page.evaluate(`CS.AppController({
    appname: 'kettro',
    pagename: 'mfaTrial',
    formModel: { proof: '${proof}' },
    callback: (reply) => KT.mfa.mfaUserFlowChecks(reply, { goOn: ({ transID }) => (globalThis.arrived = transID) }),
  })`);
const arrived = () => journey.page.evaluate('globalThis.arrived');

it('refuses a wrong code in place, and lets the flow go on after the right one', async () => {
  const { page, complaints } = journey;
  await begin('code');
  await fill('Enter One-Time Password', '111111');
  await press('Continue');
  await page.getByRole('alert').getByText('This is not right. Please try again.').waitFor();
  await look('wrong code');
  expect(await arrived()).toBeUndefined();

  await fill('Enter One-Time Password', '246810');
  await page.keyboard.press('Enter');
  await home();
  expect(await arrived()).toBe('mfaTrialPassed');
  expect(complaints).toEqual([]);
});

it('can be left, and the flow asks anew the next time', async () => {
  await begin('code');
  await press('Cancel');
  await look('cancel');
  await press('Yes');
  await home();
  expect(await arrived()).toBeUndefined();

  await begin('questions');
  await look('questions');
  await fill('What was the name of your first school?', 'Hillside');
  await fill('In which town did your parents meet?', 'Bergen');
  await press('Submit');
  await home();
  expect(await arrived()).toBe('mfaTrialPassed');
});

it('lets the customer choose how he gets the code', async () => {
  const { page } = journey;
  await begin('choice');
  await press('Select');
  await look('methods');
  await press('•••• 42');
  await page.getByRole('checkbox').check();
  await look('choice');
  await press('Continue');
  await press('Change Method');
  await press('I call the bank');
  await page.getByRole('heading', { name: 'Enter your code' }).waitFor();
  await fill('Enter One-Time Password', '246810');
  await press('Continue');
  await home();
  expect(await arrived()).toBe('mfaTrialPassed');
});
