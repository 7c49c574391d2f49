import { maybe, text, word } from '../fields';
import type { FormRows } from '../rows';

/** Statements that come by the app and no longer on paper. */
export const estatementEnrolment = {
  /** Its event goes under a name of its own, and the last step sends the flow's key apart from its name. */
  'enroll_estatement/ktro_common_noForm': {
    '': {
      fields: {
        eventId: maybe(word('enroll', '_eventId')),
        eStatementType: maybe(text),
        statementType: maybe(word('Confirmation')),
        fekValue: maybe(text),
        fekName: maybe(word('_flowExecutionKey')),
      },
      /** Those that still come on paper. */
      reply: { eStatementTypes: [word('ACCOUNTS', 'CARDS')] },
    },
  },
  'enroll_estatement/validateOtp': { '': { fields: { eStatementType: text } } },
} as const satisfies FormRows;
