/*
 * Answers the forms through which a phone sets up its soft token. The opening form hands out the
 * activation password behind protect, four later events pass what the phone sends to takeAnswer,
 * and a last form carries the text for a failed set-up.
 */
import { activation, takeAnswer } from '#stand-ins/bank/activation';
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { protect } from '#stand-ins/bank/proofs';

const names = {
  clientKey: 'encryptedClientPublicKeyAndNonce',
  serverNonce: 'encryptedservernone',
  signature: 'respText',
};

/**
 * The event name goes along with the call, so one function can serve all four events of the
 * confirm form.
 */
const answer = (call: FormCall) => takeAnswer(call, call.event, names);

/** The soft token of the phone, from its set-up to its end. */
export const softToken: Answers = {
  ways: [{ group: 'Security', label: 'Soft token', key: 'SOFTTOKEN', shows: 'Soft token' }],
  forms: {
    'setupdigipass/ktro_signonauthenticate': {
      '': protect('authentication/DigipassSetup', ({ flow }: FormCall) => ({
        activationPwd: activation(flow).activationPwd,
      })),
    },
    'setupdigipass/ktro_digipassConfirm': {
      '': () => ({ serverTime: String(Date.now()) }),
      licenseActivation: answer,
      instanceActivation: answer,
      tokenVerify: answer,
      registerNotify: answer,
    },
    'setupdigipass/ktro_common_noForm': {
      '': () => ({
        content: { WRONG_ANSWER: "Your phone couldn't finish the set-up. Please try again." },
      }),
    },
  },
};
