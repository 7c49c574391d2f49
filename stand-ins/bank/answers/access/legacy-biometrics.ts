/*
 * Turns sign-on by finger on and off for the legacy pages. Turning it on takes two steps of one
 * flow: the first hands the phone a new token by way of `askForCode`, and `complete` makes that
 * token the customer's. A customer has one token at a time, together with the session of the phone
 * that took it. Both page flows share the same step objects, so a change to one step reaches both.
 */
import { randomUUID } from 'node:crypto';
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { askForCode, askForPassword } from '#stand-ins/bank/code-by-message';
import { biometrics, phoneWithFinger } from '#stand-ins/bank/credentials';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';
import { outOfOrder } from '#stand-ins/bank/steps';

/** What the phone has yet to take. */
const waiting = remember((): { token?: string } => ({}));

const landing = {
  '': ({ customer }: FormCall) => ({ isTouchIDEnrolled: biometrics(customer).touchID !== undefined }),
};

const turnOn = {
  /** "4": he wants it on this phone, and no longer on the other. */
  ''(call: FormCall) {
    const { customer, session, fields } = call;
    // A phone is told by its session. Without a token there is no other phone to ask about,
    // whatever session is noted.
    const isElsewhere = biometrics(customer).touchID && phoneWithFinger(customer).session !== session;
    if (isElsewhere && fields['TouchIDMode'] !== '4')
      throw new Refusal('TID_OTHER_DEVICE', 'You sign on with your finger on another phone.');
    return askForCode(call, () => {
      const touchIDToken = randomUUID();
      // Only waits here: until `complete` is called, an earlier token stays in force.
      waiting(call.flow).token = touchIDToken;
      return { touchIDToken };
    });
  },
  complete({ customer, session, flow }: FormCall) {
    const { token } = waiting(flow);
    if (!token) throw outOfOrder();
    // Replaces the token of any other phone, and the session goes with it, since the check in the
    // first step compares the two together.
    biometrics(customer).touchID = token;
    phoneWithFinger(customer).session = session;
    return {};
  },
};

const turnOff = (call: FormCall): object =>
  askForPassword(call, () => {
    delete biometrics(call.customer).touchID;
    return {};
  });

const page = (action: string) => ({ action, formName: 'tidform' });

/** How customers let their finger sign them on in the legacy pages: from the menu, or when they are offered it. */
export const legacyBiometrics: Answers = {
  ways: [
    {
      group: 'Security',
      label: 'Touch ID sensor',
      key: 'TIDSETTING',
      isLegacy: true,
      shows: 'Touch ID sensor',
    },
  ],
  forms: {
    'touchIDEnroll/ktro_touchid_landing': landing,
    'touchIDEnroll/enroll_touchid': turnOn,
    'touchIDEnrollFromSetting/ktro_touchid_landing': landing,
    'touchIDEnrollFromSetting/enroll_touchid': turnOn,
    'touchIDEnrollFromSetting/deenroll_touchid': { '': turnOff },
  },
  pages: {
    touchIDEnrollFromSetting: page('QXZ/touchid/settings.action'),
    touchIDEnroll: page('QXZ/touchid/enroll.action'),
  },
};
