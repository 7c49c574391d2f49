import { maybe, text, word } from '../fields';

/** The phone has answered wrongly. What the customer is told then, the market says by the code. */
const refuses = ['WRONG_ANSWER'] as const;

/**
 * The steps by which phone and bank agree on a token, in the legacy pages. What the phone makes of a reply goes along
 * with the next event.
 */
export const activation = {
  licenseActivation: {
    fields: { clientKey: text, clientInitialVector: maybe(text) },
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
    fields: { serverNonce: text, clientInitialVector: maybe(text), deviceCode: maybe(text) },
    reply: { activationMessage2: text, serverInitialVector3: text },
    refuses,
  },
} as const;

/** The whole way to a DIGIPASS. */
export const digipassSteps = {
  dataActivation: {
    /** "false": another DIGIPASS takes the place of the customer's own. */
    fields: { isNormalFlow: word('true', 'false') },
    reply: { activationPwd: text },
  },
  ...activation,
  tokenVerify: {
    fields: { clientSignature: text, seqNumber: maybe(text) },
    reply: { uniqueID: text, authorizationCode: text },
    refuses,
  },
  /** From then on the token counts. */
  registerNotify: { fields: { vascoOtp: text, transactionSigningOTP: text }, refuses },
} as const;
