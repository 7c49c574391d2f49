import { maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

const way = word('OTP', 'DIGIPASS');

/** What the customer has to do. "NONE": nothing, he may go on. */
const challenge = {
  type: word('OTP', 'DIGIPASS', 'HRT', 'NONE'),
  id: text,
  /** How long the code is, or what makes it. It goes back with the code. */
  option: text,
  /** Where the code has gone. */
  maskedMobilePhone: text,
  /** What the soft token signs. Without it, any code of the token will do. */
  challengeCode: text,
  /** How else he can get a code. */
  alternatives: [way],
};

/** The proof that the bank wants before a protected operation: one at a time. */
export const interdiction = {
  /** Which proof an operation wants. The bank has a rule for each pair of a service group and a screen or operation. */
  'interdiction/start': {
    body: {
      group: text,
      screen: text,
      /** Of a bill's payment, where the rule depends on it: "BILLPAY", "BILLPAYADHOC" and so on. */
      transactionKind: maybe(text),
    },
    reply: { challenge },
  },
  /** Sends the code in another way, or a new one in the same way. */
  'interdiction/change': { body: { id: text, way }, reply: { challenge } },
  /** Takes the code, or an empty one for a confirmation. */
  'interdiction/answer': {
    body: { id: text, code: text, option: maybe(text) },
    refuses: [
      'WRONG_CODE',
      /** It can't be passed any longer: too many codes were wrong. */
      'CHALLENGE_OVER',
      /** The customer has been signed off for it. */
      'MFA_LOCKED',
    ],
  },
} as const satisfies ServiceRows;
