/** How customers sign on, and the set-up of what makes the app safer. */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { barriers } from '../support/accessibility';
import { type Journey, picture, startJourney } from '../support/phone';

let journey: Journey;

beforeEach(async () => {
  journey = await startJourney({ signedOn: true });
});

afterEach(() => journey.end());

const open = (screen: string) => journey.page.goto(`${journey.address}r47/index.r47.html#/${screen}`);
const press = (name: string) => journey.page.getByRole('button', { name, exact: true }).click();
const read = (text: string) => journey.page.getByText(text, { exact: true }).waitFor();
const flip = (name: string) => journey.page.getByRole('switch', { name }).click();
const stands = (name: string, checked: boolean, disabled = false) =>
  journey.page.getByRole('switch', { name, checked, disabled }).waitFor();
const look = async (name: string) => {
  await picture(journey.page, `security, ${name}`);
  expect(await barriers(journey.page)).toEqual([]);
};

/** From now on the phone answers these actions differently. */
const teachPhone = (answers: Readonly<Record<string, unknown>>) =>
  journey.page.evaluate((known) => {
    const { nativeShell } = globalThis as unknown as { nativeShell: { exec: Exec } };
    const { exec } = nativeShell;
    type Exec = (...call: [(answer: unknown) => void, unknown, string, string, unknown[]]) => void;
    nativeShell.exec = (...call) => {
      const [success, , , action] = call;
      if (action in known) setTimeout(() => success(known[action]));
      else exec(...call);
    };
  }, answers);

it('turns Touch ID on and off, and never the last way to sign on', async () => {
  await open('postlogin/menu/settings100');
  await read('Soft token');
  await look('settings');
  const yes = { message: 'success', result: true };
  await teachPhone({ isTransmitEnabled: yes, isTransmitPNSShowPLD: yes });
  await press('Touch ID Off');
  await stands('Touch ID', false);
  await stands('your password', true, true);
  await look('only the password');

  await flip('Touch ID');
  await stands('Touch ID', true);
  await flip('your password');
  await stands('your password', false);
  await stands('Touch ID', true, true);
  await look('only Touch ID');

  await flip('your password');
  await stands('your password', true);
  await flip('Touch ID');
  await stands('Touch ID', false);
  expect(journey.complaints).toEqual([]);
});

it('signs on by the face that it has learnt', async () => {
  const { page } = journey;
  await page.addInitScript(() => {
    let values = {};
    Object.defineProperty(globalThis, 'nativeValues', {
      get: () => values,
      set: (given: object) => (values = { ...given, hasFaceId: true }),
    });
  });
  await open('auth/TouchIDSettings');
  await flip('Face ID');
  await stands('Face ID', true);
  await open('postlogin/dashboard/dashboard_101');
  await press('Sign off');
  await press('Use Face ID');
  await read('Robin Sample');
  expect(journey.complaints).toEqual([]);

  await open('auth/TouchIDSettings');
  await flip('Face ID');
  await stands('Face ID', false);
  await teachPhone({ evaluateFaceID: { authStatus: 'cancelled' } });
  await flip('Face ID');
  await read("That didn't work, so nothing has changed. Please try again.");
  await stands('Face ID', false);
  await look('refused');
});

it('leads through the set-up, and says what is left', async () => {
  const { page } = journey;
  await open('postlogin/dashboard/dashboard_101');
  await press('Make the most of your phone');
  await read('Push notifications');
  await look('features');
  await press('Get started');
  await read('Sign on with a touch');
  await look('Touch ID step');
  await press('Continue');
  await read('Know what happens, when it happens');
  await press('Terms and conditions');
  await read('Terms for push notifications');
  await look('terms');
  await press('Close');
  await page.getByRole('dialog').waitFor({ state: 'hidden' });
  await look('push step');
  await press('Turn on notifications');
  await read('Enter your one-time code');
  await page.keyboard.type('246810');
  await read('Confirm with your phone');
  await press('Not now');
  await read('Still to set up');
  await look('summary');
  await press('Done');
  await read('Robin Sample');
  expect(journey.complaints).toEqual([]);
});
