import { maybe, text, word } from '../fields';

/** The phone has answered wrongly. What the customer is told then, the market says by the code. */
export const refuses = ['WRONG_ANSWER'] as const;

/** What the bank answers on the way to a token, under whichever names the phone's own answers go out. */
export const replies = {
  licenseActivation: {
    serverKey: text,
    /** Spelt so. */
    serverNonces: text,
    serverInitialVector1: text,
    serverInitialVector2: text,
    activationMessage1: text,
  },
  instanceActivation: { activationMessage2: text, serverInitialVector3: text },
  tokenVerify: { uniqueID: text, authorizationCode: text },
} as const;

/** From then on the token counts. */
export const registerNotify = { fields: { vascoOtp: text, transactionSigningOTP: text }, refuses } as const;

/**
 * The steps by which phone and bank agree on a token, in the legacy pages. What the phone makes of a reply goes along
 * with the next event.
 */
export const activation = {
  licenseActivation: {
    fields: { clientKey: text, clientInitialVector: maybe(text) },
    reply: replies.licenseActivation,
    refuses,
  },
  instanceActivation: {
    fields: { serverNonce: text, clientInitialVector: maybe(text), deviceCode: maybe(text) },
    reply: replies.instanceActivation,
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
    reply: replies.tokenVerify,
    refuses,
  },
  registerNotify,
} as const;
