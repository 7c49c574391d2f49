import { isCode, makeActivation } from '../../soft-token';
import type { Answers, FormCall } from '../answer';
import { Refusal } from '../refusal';
import { remember } from '../sessions';

/** The demo customer's token: the step-up takes its codes. */
const serial = 'QT-100-2026';

const activation = remember(() => makeActivation(serial));

type Activation = ReturnType<typeof makeActivation>;

/** What the phone must answer to the part before, and what the bank sends next. */
const steps: Readonly<
  Record<
    string,
    {
      readonly isRight: (fields: FormCall['fields'], sent: Activation) => boolean;
      readonly next: (sent: Activation) => object;
    }
  >
> = {
  licenseActivation: {
    isRight: ({ encryptedClientPublicKeyAndNonce = '' }, { activationPwd }) =>
      isCode(encryptedClientPublicKeyAndNonce, activationPwd),
    next: ({ licence }) => licence,
  },
  instanceActivation: {
    isRight: ({ encryptedservernone = '' }, { licence }) =>
      isCode(encryptedservernone, serial, licence.serverNonces),
    next: ({ instance }) => instance,
  },
  tokenVerify: {
    isRight: ({ respText = '' }, { instance }) => isCode(respText, serial, instance.activationMessage2),
    next: ({ registration }) => registration,
  },
  registerNotify: {
    isRight: ({ vascoOtp = '', transactionSigningOTP = '' }, { registration }) =>
      isCode(vascoOtp, serial) && isCode(transactionSigningOTP, serial, registration.authorizationCode),
    next: () => ({}),
  },
};

/** What a signed-on customer can do with the soft token besides setting it up, by the flow's type. */
const flows: Readonly<Record<string, () => object>> = {
  Resync: () => ({ serverTime: String(Date.now()) }),
  Disable: () => ({}),
};

/** The soft token of the phone, from its set-up to its end. */
export const softToken: Answers = {
  forms: {
    'setupdigipass/ktro_signonauthenticate': ({ flow }) => ({
      activationPwd: activation(flow).activationPwd,
    }),
    'setupdigipass/ktro_digipassConfirm': ({ flow, event, fields }) => {
      const begin = flows[fields['flowType'] ?? ''];
      if (begin) return begin();
      const step = steps[event];
      if (!step?.isRight(fields, activation(flow)))
        throw new Refusal('WRONG_ANSWER', 'Your phone and the bank do not understand each other.');
      return step.next(activation(flow));
    },
    'setupdigipass/ktro_common_noForm': () => ({
      content: {
        WRONG_ANSWER: "Your phone couldn't finish the set-up. Please try again.",
      },
    }),
  },
};
