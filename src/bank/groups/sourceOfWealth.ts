import { anything, flag, maybe, text } from '../fields';
import type { ServiceRows } from '../rows';

/** The customer's answers, by the names of the form's fields. */
const answers = { SowFields: { '*': anything }, additionalSOWFields: maybe({ '*': anything }) };

/** Where customers have their money from. */
export const sourceOfWealth = {
  /** Whether this customer has to say where his money comes from, and what he has declared. */
  'sourceOfWealth/inquiry': {
    reply: {
      /** The bank asks this customer. */
      sourceOfWealthFlag: flag,
      declaredOn: text,
      declaration: answers,
    },
  },

  /** Takes his declaration, whole. */
  'sourceOfWealth/update': {
    body: { ...answers, /** He has read why the bank asks. */ isNotificationAccepted: flag },
  },
} as const satisfies ServiceRows;
