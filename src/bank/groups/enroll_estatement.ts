import { maybe, text, word } from '../fields';
import type { FormRows } from '../rows';

/** Statements that come by the app and no longer on paper. */
export const estatementEnrolment = {
  /**
   * Begins the enrolment, reviews it and confirms it. Its event goes under a name of its own, and the last step sends
   * the flow's key apart from its name.
   */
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
  /** Chooses the statements that are no longer to come on paper, before the review. */
  'enroll_estatement/validateOtp': { '': { fields: { eStatementType: text } } },
} as const satisfies FormRows;
