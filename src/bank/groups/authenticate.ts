import { spentTokenCodes } from '#base/spent-tokens';
import { maybe, text, word } from '../fields';
import { digipassSteps } from '../records/digipass-activation';
import { letIn as letInAnywhere } from '../records/let-in';
import { accountSummary } from '../records/profile';
import type { FormRows } from '../rows';

/** Told with the bank's yes: his password runs out soon. */
const expiry = { errorMsg: text };

const letIn = { ...letInAnywhere, ...accountSummary, ...expiry };

/** "true" or "false", as all flags of these forms. */
const flag = maybe(text);

/** What goes along with the customer number, and with whatever proves who he is. */
const details = {
  userid: maybe(text),
  /** The soft token of this phone. */
  ZVPserialNo: maybe(text),
  zvpRegistered: flag,
  isSoftTokenRegisterUser: flag,
  /** What the phone has given out for a finger, and whose it is. Encrypted, like a password. */
  touchIDToken: maybe(text),
  touchIDUName: maybe(text),
  /** "false": this phone can't tell fingers. */
  touchIDSupported: flag,
  /** This phone knows nobody's finger. */
  isTouchIDTokenRemoved: flag,
  /** Somebody else signs on than whose finger it knows. */
  secondUserLogin: flag,
  deviceInfo: maybe(text),
  appVersion: maybe(text),
  devicePixel: maybe(text),
  /** He has signed on from this phone before. */
  signedInFlag: flag,

  /** A deep link has a module that the bank is to lead him to. */
  deeplinkReq: flag,
  /** The deep link of who signs on with a finger: "Yes" or "No", its module and its account. */
  sigondeepLinkStatus: maybe(text),
  sigondeepLinkModName: maybe(text),
  sigondeepLinkParam: maybe(text),
  /** Where he wanted to go from the balances that show without a sign-on. */
  deepDrop: maybe(text),
  accIndex: maybe(text),
};

/** Signing on and off in the legacy pages. */
export const authenticate = {
  /** Where the customer number comes first, and then the access key. */
  'halvCustNoLogin/ktro_signonauthenticate': {
    '': { fields: details, reply: { customerName: text, ...expiry } },
  },

  'authenticate/ktro_signonauthenticate': {
    /** Signs the customer on by his password, his access key or his finger. */
    '': {
      fields: {
        ...details,
        username: maybe(text),
        /** Encrypted. One of the two, or the token for a finger. */
        password: maybe(text),
        accesskey: maybe(text),
        deeplinkModule: maybe(text),
        /** The phone says by which hardware it is known. */
        hardwareBacked: flag,
        /** Nobody else has signed on from this phone. */
        singleUser: flag,
        r47Flow: flag,
        digipassEnabledBinary: flag,
      },
      reply: letIn,
      refuses: [
        /** He is signed on at another device. */
        'MULTILOGINERROR',
        ...spentTokenCodes,
      ],
    },
    /** He ends the session there. */
    terminatePrevSessionAndContinue: { fields: { _fekName: maybe(text) }, reply: letIn },
    /** He accepts the new terms, and is let in. */
    authOTPPreProcessAgree: { fields: { agree: word('Y') }, reply: letIn },
  },
  /** Says where a customer goes on who is signed on already. */
  'authenticate/ktro_common_noForm': {
    '': {
      fields: {
        timeZone: maybe(text),
        simID: maybe(text),
        deviceType: text,
        isCompositeCallRequired: word('true'),
      },
      reply: letIn,
    },
  },
  /** Whoever has just signed on gets a DIGIPASS, if he wants one. */
  'authenticate/ktro_digipassConfirm': digipassSteps,

  /** The languages of markets with more than two. */
  'changeLanguage/ktro_common_noForm': { '': { reply: { transID: text } } },
  /** Ends the session. */
  'signOff/ktro_signoff': { '': {} },
} as const satisfies FormRows;
