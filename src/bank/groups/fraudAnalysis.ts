import { text } from '../fields';
import type { ServiceRows } from '../rows';

const event = { eventType: text, userDefinedEventType: text };

/** The bank looks for signs of fraud before a deed. Each market has one of the two ways. */
export const fraudAnalysis = {
  'fraudAnalysis/inquire': { body: { FraudAnalysisInquiryRequest: event } },
  'fraudAnalysis/transmit': { body: event },
} as const satisfies ServiceRows;
