import { flag, id, maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** Both are days. */
const span = { fromDate: text, toDate: text };

/** What advisers report of the customer's portfolios. */
export const advisorReports = {
  /** The reports on these people's portfolios. */
  'advisorReports/getFhwReportList': {
    body: {
      /** Of whose portfolios. */
      relationshipNumbers: [
        { relationshipId: text, relationshipName: text, displayRelationshipNumber: maybe(text) },
      ],
      reportLanguageCode: word('en'),
    },
    reply: {
      /** One for each that has invested something, also where there is no report yet. */
      relationshipKey: [
        {
          /** The first says whose they are. */
          relationshipNumbers: [{ displayRelationshipNumber: text }],
          /** The latest first. One is made while `isReady` is false. */
          reports: [{ reportId: id, ...span, isReady: flag }],
        },
      ],
    },
    refuses: ['businessValidationError'],
  },

  /** What a report can be on: from one evaluation of a portfolio to a later one, in no order. */
  'advisorReports/getEvaluationDates': {
    body: { relationshipNumbers: [{ relationshipId: text }] },
    reply: { relationships: [{ evaluationDates: [span] }] },
  },

  /** Has a report made, which takes a while: the list says when it is ready. */
  'advisorReports/generate': {
    body: { relationshipId: text, ...span, reportLanguageCode: word('en') },
    /** The customer has asked for the same one, which is still being made. */
    refuses: ['REPORT_IN_PROGRESS'],
  },

  /** A report, for whoever has passed the step-up. */
  'advisorReports/document': {
    body: { reportId: text },
    /** In Base64. */
    reply: { pdfBinary: text },
  },
} as const satisfies ServiceRows;
