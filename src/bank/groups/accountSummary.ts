import { maybe, text, word } from '../fields';
import { accountSummary as profile } from '../records/profile';
import type { FormRows } from '../rows';

const screenName = word('ktro_accountSummary_message');

/** The first page of the legacy pages. */
export const accountSummary = {
  /** The customer's profile as it is now. */
  'accountSummary/accountSummary': {
    '': { fields: { screenName: word('ktro_accountSummary') }, reply: profile },
  },
  /** What the bank has to say to the customer, until he has read it. */
  'accountSummary/customerMessage': {
    '': { fields: { screenName }, reply: { messageId: text, heading: text, content: text } },
  },
  /** The customer has read that message, which comes no more. */
  'accountSummary/messageRead': { '': { fields: { screenName, messageId: maybe(text) } } },
} as const satisfies FormRows;
