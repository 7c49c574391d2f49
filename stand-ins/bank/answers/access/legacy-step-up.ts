/*
 * Runs a trial flow in which a visitor names a proof, sees its page and answers it. A call that
 * finds nothing waiting looks the name up in a table of proofs and keeps the entry for the flow,
 * with a number to sign and a count of failures. Later calls read that record: they ask for a
 * code, show a hint, or have the answer judged by the entry's own test. A right answer or a cancel
 * deletes the record, so the next call begins anew with a name.
 */
import { randomInt } from 'node:crypto';
import { tooOften } from '#stand-ins/bank/guesses';
import { isCode } from '#stand-ins/soft-token';
import { tokenSerial } from '#stand-ins/bank/activation';
import type { Answers, FormCall, Visitor } from '#stand-ins/bank/answer';
import { isSent, maskPhone, sendMessage } from '#stand-ins/bank/code-by-message';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/**
 * Fits pages that offer several methods: a sent code or one from the token passes, whichever
 * method the customer had picked.
 */
const isFromToken = (code: string) => isSent(code) || isCode(code, tokenSerial);
/** What a DIGIPASS that is no phone answers to any key. */
const hardwareResponse = '24681012';

const sms = {
  mfaType: '2',
  mfaTypeHeader: 'Message',
  question: [{ questionID: 'sms-1', questionText: maskPhone('5550142') }],
};
const call = {
  mfaType: '8',
  mfaTypeHeader: 'Call us',
  question: [{ questionID: 'call-1', questionText: 'I call the bank' }],
};
const hardwareToken = {
  mfaType: '3',
  mfaTypeHeader: 'Hardware token',
  question: [{ questionID: 'token-1', questionText: 'The PIN of my token' }],
};
const softToken = {
  mfaType: '4',
  mfaTypeHeader: 'DudiVezo',
  question: [{ questionID: 'token-2', questionText: 'The PIN of my phone' }],
};
const digipass = { mfaType: '15', question: [{ questionID: 'token-3' }] };
const questions = {
  mfaType: '1',
  question: [
    { questionID: 'q-1', questionText: 'What was the name of your first school?' },
    { questionID: 'q-2', questionText: 'In which town did your parents meet?' },
  ],
};
/**
 * The number to sign is part of the question, so this method is a function where the others are
 * constants.
 */
const key = (toSign: string) => ({
  mfaType: '6',
  question: [{ questionID: 'key-1', challengeCode: toSign }],
});

interface Proof {
  readonly transID: string;
  /** The bank's choice among the methods. */
  readonly defaultMfa?: string;
  /**
   * Gets the number to sign, which the entry for signatures puts into its question. Where this is
   * absent, the answer's `mfaDetails` is undefined.
   */
  readonly methods?: (toSign: string) => readonly object[];
  /**
   * Without a test, `check` lets the call pass whatever it holds, as for `noQuestions`.
   */
  readonly isRight?: (code: string, fields: FormCall['fields'], toSign: string) => boolean;
}

const proofs: Readonly<Record<string, Proof>> = {
  code: { transID: 'mfaenterOTP', defaultMfa: '2', methods: () => [sms], isRight: isSent },
  choice: {
    transID: 'mfasecurityCheckpoint',
    methods: () => [{ ...sms, carrierRateDisclaimer: 'true' }, call, hardwareToken, softToken],
    isRight: isFromToken,
  },
  softToken: {
    transID: 'mfaenterOTP',
    defaultMfa: '4',
    methods: () => [softToken],
    isRight: (code) => isCode(code, tokenSerial),
  },
  authentication: { transID: 'otpAuthenticate', isRight: (code) => isCode(code, tokenSerial) },
  list: { transID: 'mfachooseMethod', methods: () => [sms, call], isRight: isSent },
  threeMethods: {
    transID: 'mfa3Method',
    defaultMfa: '2',
    methods: () => [sms, hardwareToken, softToken, digipass],
    isRight: isFromToken,
  },
  digipass: {
    transID: 'mfaenterOTP',
    defaultMfa: '15',
    methods: () => [digipass, sms],
    isRight: isFromToken,
  },
  signature: {
    transID: 'mfaenterOTP',
    defaultMfa: '6',
    methods: (toSign) => [key(toSign)],
    // The token's code has to be made for this very number, while the hardware response is fixed
    // and holds for whatever number was shown.
    isRight: (code, _, toSign) => code === hardwareResponse || isCode(code, tokenSerial, toSign),
  },
  zipCode: { transID: 'mfaenterOTP', defaultMfa: '12', isRight: (word) => word === '4711' },
  securityWord: {
    transID: 'mfaenterOTP',
    defaultMfa: '11',
    isRight: (word) => word === 'harbour',
  },
  questions: {
    transID: 'mfaenterCYOTA',
    defaultMfa: '1',
    methods: () => [questions],
    isRight: (_, { MFAID1, MFAID2 }) => MFAID1 === 'Hillside' && MFAID2 === 'Bergen',
  },
  noQuestions: { transID: 'mfa_skip' },
};

interface Waiting {
  readonly proof: Proof;
  /**
   * Drawn once when the proof begins, from 100000 to 999999, so that a second try is judged by the
   * number already on the page.
   */
  readonly toSign: string;
  failures: number;
}

const allowedFailures = 3;
const kept = remember((): { waiting?: Waiting } => ({}));

/** A flow that does nothing but ask for a proof, so that each page of the step-up can be seen. */
export const legacyStepUp: Answers = {
  visitors: {
    forms: {
      'mfaTrial/ktro_common_noForm': {
        '': step,
        submit: step,
        continue: step,
        generateOTP: step,
        displaySecHint: step,
        cancel: step,
      },
    },
    pages: {
      mfaTrial: {
        action: 'QVJ/mfa/trial.action',
        formName: 'mfaTrialForm',
        transitions: [{ name: 'otpAuthenticate', view: 'kettro-otpAuthenticate' }],
      },
    },
  },
};

/** The first call names the proof. */
function step({ session, flow, event, fields }: FormCall<Visitor>): object {
  const { waiting } = kept(flow);
  // The opening call sends a message too, whatever proof it names, so that a page which takes a
  // sent code can be answered at once.
  if (!waiting || event === 'generateOTP') sendMessage(session);
  if (!waiting) return begin(flow, fields);
  if (event === 'displaySecHint') return { secHintMessage: 'Where ships are safe' };
  if (event === 'generateOTP') {
    const { transID } = waiting.proof;
    // The page with three methods stays where it is when a code is asked for; the others move on
    // to the entry of the code. From `choice` with `mfaType` '2', for example, the answer is
    // `mfaenterOTP` with '2' as its method.
    const isSamePage = transID === 'mfa3Method';
    return ask(waiting, { transID: isSamePage ? transID : 'mfaenterOTP', defaultMfa: fields['mfaType'] });
  }
  // A wrong answer throws here, so the record below is deleted after a right one or a cancel, and
  // a retry still finds its proof.
  if (event !== 'cancel') check(waiting, fields);
  delete kept(flow).waiting;
  return { transID: event === 'cancel' ? 'mfaTrialLeft' : 'mfaTrialPassed' };
}

function begin(flow: object, { proof: name = '', isDigipassHere }: FormCall['fields']): object {
  const proof = proofs[name];
  // Refused before anything is kept: the next call still counts as the first and may name another
  // proof.
  if (!proof) throw new Refusal('NO_SUCH_PROOF', `There is no proof "${name}".`);
  const waiting = { proof, toSign: String(randomInt(100_000, 1_000_000)), failures: 0 };
  kept(flow).waiting = waiting;
  const isHere = isDigipassHere === 'true' ? 'Y' : 'N';
  return ask(waiting, { dP_activeReg: isHere, dP_deviceIDMatch: isHere });
}

/**
 * The details are spread last, so they replace the proof's own `transID` and `defaultMfa` where
 * they hold these keys.
 */
const ask = ({ proof: { transID, defaultMfa, methods }, toSign }: Waiting, details: object): object => ({
  transID,
  defaultMfa,
  mfaDetails: methods?.(toSign),
  isAlreadyHaveCode: 'true',
  disclaimer: '<p>We never ask for a code by <strong>phone</strong>.</p>',
  ...details,
});

function check(waiting: Waiting, fields: FormCall['fields']): void {
  const { proof, toSign } = waiting;
  // Authorised on the phone that made it, or typed.
  const code = fields['actualOTP'] ?? fields['otpQuestionText'] ?? '';
  if (!proof.isRight || proof.isRight(code, fields, toSign)) return;
  // Counted before it is compared: the first two wrong answers give 1 and 2 and are refused with
  // the page to show again, the third gives 3 and ends in `tooOften`.
  if (++waiting.failures < allowedFailures)
    throw new Refusal('1018', 'This is not right. Please try again.', {
      details: { transID: proof.transID },
    });
  throw tooOften();
}
