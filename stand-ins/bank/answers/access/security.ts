import { randomUUID } from 'node:crypto';
import type { Answers } from '#stand-ins/bank/answer';
import { biometrics } from '#stand-ins/bank/biometrics';
import { alertsOf } from '#stand-ins/bank/books/alerts';
import type { Customer } from '#stand-ins/bank/books/customers';
import { protect } from '#stand-ins/bank/proofs';
import { remember } from '#stand-ins/bank/sessions';

/** Waits until the phone holds it. */
const touchIDToken = remember(() => randomUUID());

const alerts = [
  {
    alertInfo: [
      { id: 'payment', isSubscribed: true, isAmountApplicable: true, defaultAmount: '1000' },
      { id: 'salary', isSubscribed: true, isAmountApplicable: false },
    ],
  },
];
const pushStatus = (customer: Customer) => ({
  pnStatus: alertsOf(customer).phone ? 'PN_ENABLED' : 'PN_DISABLED',
  alerts,
});

const marketing = (customer: Customer) => ({ okToPushNotification: alertsOf(customer).hasOffers });

/** How customers sign on with a finger or the face, and what the bank tells their phones. */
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
      label: 'Push notifications',
      key: 'PUSHSETTINGS',
      shows: 'Know what happens, when it happens',
      params: { screenName: 'settings_PN' },
      leave: ['Not now', 'Back'],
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
    'biometrics/touchIDStatus': ({ customer }) => ({
      isTouchIDEnrolled: biometrics(customer).touchID !== undefined,
    }),
    'biometrics/enrollTouchID': ({ customer, flow, event }) => {
      if (event) biometrics(customer).touchID = touchIDToken(flow);
      return { touchIDToken: touchIDToken(flow) };
    },
    'biometrics/deEnrollTouchID': ({ customer }) => {
      delete biometrics(customer).touchID;
      return {};
    },
    'biometrics/enrollFaceID': ({ customer, event, secret }) => {
      if (event) biometrics(customer).faceID = secret('publicKey');
      return {};
    },
    'biometrics/deEnrollFaceID': ({ customer }) => {
      delete biometrics(customer).faceID;
      return {};
    },

    'setuppushnotification/status': ({ customer }) => pushStatus(customer),
    'setuppushnotification/enable': protect('authentication/PNSettings_050', ({ customer, fields }) => {
      alertsOf(customer).register(fields['deviceToken']);
      return pushStatus(customer);
    }),
    'setuppushnotification/disable': ({ customer }) => {
      delete alertsOf(customer).phone;
      return pushStatus(customer);
    },
  },
  services: {
    'pushNotification/getStaticAlertData': ({ customer }) => marketing(customer),
    'pushNotification/postStaticAlertData': ({ customer, body }) => {
      alertsOf(customer).hasOffers = body['okToPushNotification'] === true;
      return marketing(customer);
    },
  },
};
