import { maybe, text, word } from '../fields';
import type { FormRows } from '../rows';

/** The phone has answered wrongly. What the customer is told then, the market says by the code. */
const refuses = ['WRONG_ANSWER'];

/**
 * The soft token of the phone. To make one, bank and phone answer one another in turn: what the phone makes of a reply
 * goes along with the next event.
 */
export const setupdigipass = {
  'setupdigipass/ktro_signonauthenticate': {
    '': { fields: { flowType: word('digipassR47') }, reply: { activationPwd: text } },
  },
  'setupdigipass/ktro_digipassConfirm': {
    /** The bank's time, in milliseconds, for the token's clock; or the token's end. */
    '': { fields: { flowType: word('Resync', 'Disable') }, reply: { serverTime: text } },
    licenseActivation: {
      fields: { encryptedClientPublicKeyAndNonce: text, clientInitialVector: text },
      reply: {
        serverKey: text,
        /** Spelt so. */
        serverNonces: text,
        serverInitialVector1: text,
        serverInitialVector2: text,
        activationMessage1: text,
      },
      refuses,
    },
    instanceActivation: {
      /** Spelt so. */
      fields: { encryptedservernone: text, clentiIniVec: text, deviceCode: text },
      reply: { activationMessage2: text, serverInitialVector3: text },
      refuses,
    },
    tokenVerify: {
      fields: { respText: text, seqNumber: maybe(text) },
      reply: { uniqueID: text, authorizationCode: text },
      refuses,
    },
    /** From then on the token counts. */
    registerNotify: { fields: { vascoOtp: text, transactionSigningOTP: text }, refuses },
  },
  /** What customers are told of the soft token's errors, by error code. */
  'setupdigipass/ktro_common_noForm': { '': { reply: { content: { '*': text } } } },
} as const satisfies FormRows;
