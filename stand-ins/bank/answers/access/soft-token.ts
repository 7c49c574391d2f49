import { activation, takeAnswer } from '#stand-ins/bank/activation';
import type { Answers } from '#stand-ins/bank/answer';
import { protect } from '#stand-ins/bank/proofs';

/** What a signed-on customer can do with the soft token besides setting it up, by the flow's type. */
const flows: Readonly<Record<string, () => object>> = {
  Resync: () => ({ serverTime: String(Date.now()) }),
  Disable: () => ({}),
};

const names = {
  clientKey: 'encryptedClientPublicKeyAndNonce',
  serverNonce: 'encryptedservernone',
  signature: 'respText',
};

/** The soft token of the phone, from its set-up to its end. */
export const softToken: Answers = {
  ways: [{ group: 'Security', label: 'Soft token', key: 'SOFTTOKEN', shows: 'Soft token' }],
  forms: {
    'setupdigipass/ktro_signonauthenticate': protect('authentication/DigipassSetup', ({ flow }) => ({
      activationPwd: activation(flow).activationPwd,
    })),
    'setupdigipass/ktro_digipassConfirm': (call) => {
      const begin = flows[call.fields['flowType'] ?? ''];
      return begin ? begin() : takeAnswer(call, call.event, names);
    },
    'setupdigipass/ktro_common_noForm': () => ({
      content: {
        WRONG_ANSWER: "Your phone couldn't finish the set-up. Please try again.",
      },
    }),
  },
};
