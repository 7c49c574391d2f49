import { amount, flag, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** The credit card for customers of digital wealth. */
export const krqXsellCreditCard = {
  /** The application that the bank has prepared for the customer. */
  'krq_xsellcreditcard/krq_offer': {
    reply: { applicationId: text, controlFlowId: text, currencyCode: text, creditLimit: amount },
    refuses: ['HAS_CARD', 'ALREADY_SENT', 'NOT_ELIGIBLE'],
  },

  /** What he agrees to. With it the bank has the application. */
  'krq_xsellcreditcard/krq_applicationupdate': {
    uri: ['applicationId'],
    body: {
      controlFlowId: text,
      applicant: { consentDetails: [{ consentType: text, consentGivenFlag: flag }] },
    },
  },

  /** Asks for the card at once. After a no, or a yes without its word, the bank still has the application. */
  'krq_xsellcreditcard/krq_applicationsubmit': {
    uri: ['applicationId'],
    body: { controlFlowId: text },
    reply: { applicationStatus: word('BOOKED') },
  },
} as const satisfies ServiceRows;
