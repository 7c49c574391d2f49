import { spentTokenCodes } from '#base/spent-tokens';
import { loose, maybe, number, text, word } from '../fields';
import { letIn } from '../records/let-in';
import { stepAnswer, stepHeaders as headers, stepKey } from '../records/sign-on-step';
import type { FormRows, ServiceRows } from '../rows';

/** New terms, which customers accept before they can go on. */
export const signon = {
  /** The customer declines the new terms. */
  'signon/submitDisagreeTC': {
    headers,
    body: { ...stepKey, agree: word('N') },
    document: { statusCodeValue: number, body: stepAnswer },
  },
  /** He thinks again, and comes back to the terms. */
  'signon/loginReturnAgree': {
    headers,
    body: stepKey,
    document: { statusCodeValue: number, body: stepAnswer },
  },
} as const satisfies ServiceRows;

/** Signing on and off in the container. */
export const signonForms = {
  /** Gives the key for secrets, and says who is signed on. */
  'signon/begin': {
    '': {
      reply: {
        ...letIn,
        eid: text,
        publicKeyMod: text,
        publicKeyExp: text,
        /** Of a session that is under way: it was opened with a finger or the face; a code was given in it. */
        isHRTLogin: loose,
        sessionInterdictionDone: loose,
      },
    },
  },
  'signon/authenticate': {
    /** Signs the customer on by his password, his finger or his face. */
    '': {
      fields: {
        username: text,
        deviceType: text,
        /** Encrypted, like what the phone gives out for a finger or the face. One of the two. */
        password: maybe(text),
        touchIDToken: maybe(text),
        /** From pages that can take a one-time code. */
        deviceprint: maybe(text),
      },
      reply: letIn,
      refuses: [
        /** He is signed on at another device. */
        'MULTILOGINERROR',
        /** No longer by this finger or face. */
        ...spentTokenCodes,
        'EOS00_TI_306',
      ],
    },
    /** He ends the session there. */
    terminatePrevSessionAndContinue: { reply: letIn },
    /** He accepts the new terms, and is let in. */
    authOTPPreProcessAgree: { fields: { agree: word('Y') }, reply: letIn },
    /** He accepts the new terms after he has set a new password, and is let in. */
    submit: { fields: { agree: word('Y') }, reply: letIn },
  },
  /** Ends the session. */
  'signon/signOff': { '': {} },
  /** Back to the legacy page on which customers sign on. */
  'signon/ktro_common_noForm': { '': { reply: { transID: text } } },
} as const satisfies FormRows;
