import { maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

export const mutualFund = {
  /** The bank sends an e-mail: it fills its template of this code in with the notes. */
  'mutualFund/notifyAlert': {
    body: {
      messageCode: text,
      notes: [{ name: text, value: text }],
      eAlertLanguageCode: word('ENGLISH', 'TRADITIONAL_CHINESE'),
      /** Without one, the message goes to the address that the bank has. */
      emailAddress: maybe(text),
      customerReferenceId: text,
      relationshipPricingGroup: text,
    },
  },
} as const satisfies ServiceRows;
