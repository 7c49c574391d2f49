/** How customers sign on, and the set-up of what makes the app safer. */
import { beforeEach, expect, it } from 'vitest';
import {
  bank,
  complaints,
  dialog,
  look,
  openScreen,
  page,
  press,
  read,
  start,
  teachPhone,
} from '../support/journey';

// Each test starts with a customer who is signed on. The promise is returned, so the runner waits
// for it before the test begins.
beforeEach(() => start({ signedOn: true }));

/**
 * Only clicks. What becomes of the switch is for stands to wait for, so the two are used in pairs
 * wherever the outcome matters.
 */
const flip = (name: string) => page.getByRole('switch', { name }).click();
/**
 * Waits for a switch in exactly this state. As disabled defaults to false, a call without it also
 * demands that the switch can be used.
 */
const stands = (name: string, checked: boolean, disabled = false) =>
  page.getByRole('switch', { name, checked, disabled }).waitFor();
/**
 * Has to be called before the screen is opened, since an init script runs only in pages loaded
 * after it, and then ahead of their own scripts.
 */
const giveFaceId = () =>
  page.addInitScript(() => {
    // Whatever the page assigns to nativeValues gets hasFaceId added: after { a: 1 } it reads { a:
    // 1, hasFaceId: true }. A plain value set here would be lost with the page's first assignment.
    let values = {};
    Object.defineProperty(globalThis, 'nativeValues', {
      get: () => values,
      set: (given: object) => (values = { ...given, hasFaceId: true }),
    });
  });

it('turns Touch ID on and off, and never the last way to sign on', async () => {
  await openScreen('postlogin/menu/settings100');
  await read('Soft token');
  await look('settings');
  const yes = { message: 'success', result: true };
  // The phone must know its answers before the press that leads to the switches.
  await teachPhone({ isTransmitEnabled: yes, isTransmitPNSShowPLD: yes });
  await press('Touch ID Off');
  await stands('Touch ID', false);
  // With Touch ID off, the password is the last way in, so its switch is on and locked. Further
  // down the roles are reversed and Touch ID is the one that is locked.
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
  expect(complaints).toEqual([]);
});

it('shows how things stand when the answer to a switch is lost', async () => {
  await openScreen('auth/TouchIDSettings');
  await flip('Touch ID');
  await read('Get asked for fewer codes');
  // Set only after the enrolment has shown its result, so it is the switching off that loses its
  // answer.
  bank.trouble('touchid/deenroll_touchid', 'lost');
  await flip('Touch ID');
  await read("We don't know whether this went through");
  await press('OK');
  // After an unknown outcome the switch shows off, and it has to be possible to turn it on again
  // from there.
  await stands('Touch ID', false);
  await flip('Touch ID');
  await read('Get asked for fewer codes');
});

it("shows Face ID as on only where the bank's last word was a yes to it", async () => {
  await giveFaceId();
  await openScreen('auth/TouchIDSettings');
  await flip('Face ID');
  await read('Get asked for fewer codes');
  await stands('Face ID', true);
  bank.trouble('faceid/deenrollFaceID', 'lost');
  await flip('Face ID');
  await press('OK');
  await stands('Face ID', false);

  // Only the request that carries a public key is refused, and others to the same address go on to
  // the bank. A request without a body also goes on, because the optional call then gives
  // undefined.
  await page.route('**/registerFaceID.jws', (route) =>
    route.request().postData()?.includes('publicKey')
      ? route.fulfill({ json: { status: 'error', errorCode: '9999' } })
      : route.continue(),
  );
  await flip('Face ID');
  await read('nothing has changed');
  // A reload drops what the page held in memory, so the switch has to be off by what was stored or
  // asked for anew.
  await page.reload();
  await stands('Face ID', false);
});

it('signs on by the face that it has learnt', async () => {
  await giveFaceId();
  await openScreen('auth/TouchIDSettings');
  await flip('Face ID');
  await stands('Face ID', true);
  await openScreen('postlogin/dashboard/dashboard_101');
  await press('Sign off');
  await press('Use Face ID');
  await read('Robin Sample');
  // Checked here as well as by the steps above, before the phone is taught to cancel.
  expect(complaints).toEqual([]);

  await openScreen('auth/TouchIDSettings');
  await flip('Face ID');
  await stands('Face ID', false);
  // Replaces the phone's answer only after Face ID is off, so the next flip is an enrolment that
  // the customer breaks off.
  await teachPhone({ evaluateFaceID: { authStatus: 'cancelled' } });
  await flip('Face ID');
  await read("That didn't work, so nothing has changed. Please try again.");
  await stands('Face ID', false);
  await look('refused');
});

it('leads through the set-up, and says what is left', async () => {
  await openScreen('postlogin/dashboard/dashboard_101');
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
  // The terms lie over the step, and the picture is to show the step without them.
  await dialog().waitFor({ state: 'hidden' });
  await look('push step');
  await press('Turn on notifications');
  await read('Enter your one-time code');
  // Goes to whatever has the focus, so the code field has to take it by itself. No button is
  // pressed: the sixth digit leads on.
  await page.keyboard.type('246810');
  await read('Confirm with your phone');
  // Leaving out the last step must not end the set-up: the summary names it as still to do.
  await press('Not now');
  await read('Still to set up');
  await look('summary');
  await press('Done');
  await read('Robin Sample');
  expect(complaints).toEqual([]);
});
