import { maybe, text, word } from '../fields';
import { activation, refuses } from '../records/digipass-activation';
import type { FormRows } from '../rows';

/** Each engine that a market can have for the token goes on from here with what it knows. */
const challenge = { serverRandom: text, otpLength: text, activationPwd: text };

const registered = { zvpSerialNo: text };

/** The customer may choose another unlock code; once he has, the token's flow goes on with it. */
const renewal = { '': {}, resetUnlockCode: { reply: challenge } };

/** The DudiVezo: the soft token of the legacy pages. */
export const aboutDudiVezo = {
  'aboutDudiVezo/ktro_dudivezo_init': {
    /** Opens the registration of a token on this phone. */
    '': {},
    /** Goes on from the terms. */
    continuetrmcnd: { reply: challenge },

    /** The bank's own engine has made a block over the random, for the token. */
    agree: { fields: { rsaBlock: text }, reply: challenge },
    /** The engine has made a block for the token's unlock code: the token is registered. */
    unlockcode: { fields: { rsaBlock: text }, reply: registered },

    /** The DIGIPASS engine. */
    ...activation,
    /** The phone has signed: the token is registered. */
    softTokenVerification: {
      fields: { clientSignature: text },
      reply: registered,
      refuses,
    },
  },
  'aboutDudiVezo/ktro_common_noForm': {
    /** Opens a flow. "fromSignon": for a registration that was begun before the sign-on. */
    '': { fields: { fromFlow: maybe(word('fromSignon')) } },
    /** The end of the token. */
    submit: {},
  },
  /** Another unlock code, for who knows his own. */
  'resetUnlockCodeZVP/ktro_common_noForm': renewal,
  /** Another unlock code, for who has forgotten his own, after a proof of identity. */
  'forgotUnlockReset/ktro_common_noForm': renewal,

  'resync/ktro_dudivezo_resync': {
    /** Opens the page for a token whose codes the bank no longer takes. */
    '': {},
    /** By two codes in a row the bank finds the token's place. An engine that goes by the time gets that instead. */
    submit: { fields: { otp1: maybe(text), otp2: maybe(text) }, reply: { serverTime: text } },
  },
} as const satisfies FormRows;
