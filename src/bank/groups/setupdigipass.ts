import { maybe, text, word } from '../fields';
import { refuses, registerNotify, replies } from '../records/digipass-activation';
import type { FormRows } from '../rows';

/**
 * The soft token of the phone. To make one, bank and phone answer one another in turn: what the phone makes of a reply
 * goes along with the next event.
 */
export const setupdigipass = {
  /** Begins a token, while the customer chooses its unlock code. */
  'setupdigipass/ktro_signonauthenticate': {
    '': { fields: { flowType: word('digipassR47') }, reply: { activationPwd: text } },
  },
  /** All further steps of a token, also of one that there is. */
  'setupdigipass/ktro_digipassConfirm': {
    /** The bank's time, in milliseconds, for the token's clock; or the token's end. */
    '': { fields: { flowType: word('Resync', 'Disable') }, reply: { serverTime: text } },
    /** Phone and bank exchange their keys. */
    licenseActivation: {
      fields: { encryptedClientPublicKeyAndNonce: text, clientInitialVector: text },
      reply: replies.licenseActivation,
      refuses,
    },
    /** The token becomes this phone's own. */
    instanceActivation: {
      /** Spelt so. */
      fields: { encryptedservernone: text, clentiIniVec: text, deviceCode: text },
      reply: replies.instanceActivation,
      refuses,
    },
    /** The bank checks what the phone has signed. */
    tokenVerify: {
      fields: { respText: text, seqNumber: maybe(text) },
      reply: replies.tokenVerify,
      refuses,
    },
    registerNotify,
  },
  /** What customers are told of the soft token's errors, by error code. */
  'setupdigipass/ktro_common_noForm': { '': { reply: { content: { '*': text } } } },
} as const satisfies FormRows;
