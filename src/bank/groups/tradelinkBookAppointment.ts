import { text } from '../fields';
import type { ServiceRows } from '../rows';

/** New customers who show themselves and their papers at a branch. */
export const tradelinkBookAppointment = {
  /** The days on which branches are open. */
  'tradelinkBookAppointment/getWorkingdayList': {
    body: { fromDate: text, toDate: text },
    reply: { calenderDays: [text] },
  },

  /** Hands in the application, which a branch finishes with the customer. */
  'tradelinkBookAppointment/bookAppointmentApplicationSubmission': {
    uri: ['applicationId'],
    body: { controlFlowId: text, branchName: text, day: text, time: text },
  },
} as const satisfies ServiceRows;
