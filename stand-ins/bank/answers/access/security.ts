/*
 * Offers the security pages and keeps what a phone needs to sign on by finger or face. Enrolling
 * writes a token or key into the customer's biometrics, where signing on looks for it, and leaving
 * deletes it again. For the finger the bank hands out the token; for the face the phone brings its
 * own key.
 */
import { randomUUID } from 'node:crypto';
import type { Answers } from '#stand-ins/bank/answer';
import { biometrics, phoneWithFinger } from '#stand-ins/bank/credentials';
import { remember } from '#stand-ins/bank/sessions';

/** Waits until the phone holds it. */
const touchIDToken = remember(() => randomUUID());

/** How customers sign on with a finger or the face. */
export const security: Answers = {
  ways: [
    { group: 'Security', label: 'Settings', key: 'SETTINGS', shows: 'Settings' },
    { group: 'Security', label: 'How you sign on', key: 'SIGNONSETTINGS', shows: 'How you sign on' },
    { group: 'Security', label: 'App updates', key: 'LUMORA_APPUPDATE', shows: 'App updates' },
    {
      group: 'Security',
      label: 'Set up your phone',
      key: 'SECURITYFEATURES',
      shows: 'Make the most of your phone',
    },
    {
      group: 'Security',
      label: 'Turn on notifications',
      key: 'PUSHSETTINGS',
      shows: 'Know what happens, when it happens',
      params: { screenName: 'settings_PN' },
      leave: ['Not now'],
    },
  ],
  rules: {
    globalConfig: {
      isDigipassEnable: true,
      isPNEnable: true,
      enhancedTouchIDAllowed: true,
      enhancedFaceIDAllowed: true,
    },
  },
  forms: {
    // An enrolment has two steps: the second one makes it count.
    'touchid/touchIDStatus': {
      '': ({ customer }) => ({ isTouchIDEnrolled: biometrics(customer).touchID !== undefined }),
    },
    'touchid/enroll_touchid': {
      '': ({ flow }) => ({ touchIDToken: touchIDToken(flow) }),
      // Stores the token that the first step gave out in this flow. Until then the phone may hold
      // it, but it opens nothing.
      complete({ customer, session, flow }) {
        biometrics(customer).touchID = touchIDToken(flow);
        // Remembers the session in which the finger was enrolled, beside the customer.
        phoneWithFinger(customer).session = session;
        return {};
      },
    },
    'touchid/deenroll_touchid': {
      ''({ customer }) {
        // The key is removed, and `touchIDStatus` then finds undefined and reports that nothing is
        // enrolled.
        delete biometrics(customer).touchID;
        return {};
      },
    },
    'faceid/registerFaceID': {
      '': () => ({}),
      complete({ customer, secret }) {
        // Stored here and not in the first step, so an enrolment broken off halfway leaves the
        // earlier key in place.
        biometrics(customer).faceID = secret('publicKey');
        return {};
      },
    },
    'faceid/deenrollFaceID': {
      ''({ customer }) {
        delete biometrics(customer).faceID;
        return {};
      },
    },
  },
};
