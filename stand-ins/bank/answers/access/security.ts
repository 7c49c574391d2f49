import { randomUUID } from 'node:crypto';
import type { Answers } from '#stand-ins/bank/answer';
import { biometrics } from '#stand-ins/bank/biometrics';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember, type Session } from '#stand-ins/bank/sessions';

/** Waits until the phone holds it. */
const touchIDToken = remember(() => randomUUID());
const push = remember(() => ({ isOn: false, okToPushNotification: false }));

const alerts = [
  {
    alertInfo: [
      { id: 'payment', isSubscribed: true, isAmountApplicable: true, defaultAmount: '1000' },
      { id: 'salary', isSubscribed: true, isAmountApplicable: false },
    ],
  },
];
const pushStatus = (session: Session) => ({
  pnStatus: push(session).isOn ? 'PN_ENABLED' : 'PN_DISABLED',
  alerts,
});

const marketing = (session: Session) => ({ okToPushNotification: push(session).okToPushNotification });

/** How customers sign on with a finger or the face, and what the bank tells their phones. */
export const security: Answers = {
  rules: { globalConfig: { isDigipassEnable: true, isPNEnable: true } },
  forms: {
    // An enrolment has two steps: the second one makes it count.
    'biometrics/touchIDStatus': ({ session }) => ({
      isTouchIDEnrolled: biometrics(session).touchID !== undefined,
    }),
    'biometrics/enrollTouchID': ({ session, flow, event }) => {
      if (event) biometrics(session).touchID = touchIDToken(flow);
      return { touchIDToken: touchIDToken(flow) };
    },
    'biometrics/deEnrollTouchID': ({ session }) => {
      delete biometrics(session).touchID;
      return {};
    },
    'biometrics/enrollFaceID': ({ session, event, secret }) => {
      if (event) biometrics(session).faceID = secret('publicKey');
      return {};
    },
    'biometrics/deEnrollFaceID': ({ session }) => {
      delete biometrics(session).faceID;
      return {};
    },

    'setuppushnotification/status': ({ session }) => pushStatus(session),
    'setuppushnotification/enable': ({ session, fields }) => {
      if (!fields['deviceToken'])
        throw new Refusal('NO_DEVICE_TOKEN', 'Your phone can not be reached by notifications.');
      push(session).isOn = true;
      return pushStatus(session);
    },
    'setuppushnotification/disable': ({ session }) => {
      push(session).isOn = false;
      return pushStatus(session);
    },
  },
  services: {
    'pushNotification/getStaticAlertData': ({ session }) => marketing(session),
    'pushNotification/postStaticAlertData': ({ session, body }) => {
      push(session).okToPushNotification = body['okToPushNotification'] === true;
      return marketing(session);
    },
  },
};
