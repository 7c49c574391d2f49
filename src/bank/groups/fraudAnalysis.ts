import { text } from '../fields';
import type { ServiceRows } from '../rows';

const event = { eventType: text, userDefinedEventType: text };

/** The bank looks for signs of fraud before a deed. Each market has one of the two ways. */
export const fraudAnalysis = {
  /** Tells the bank what the customer is about to do. */
  'fraudAnalysis/inquire': { body: { FraudAnalysisInquiryRequest: event } },
  /** Tells the bank by another platform, where the market has a rule for that. */
  'fraudAnalysis/transmit': { body: event },
} as const satisfies ServiceRows;
