import { flag, id, text } from '../fields';
import type { ServiceRows } from '../rows';

const branchDetails = {
  branchName: text,
  branchAddress: text,
  /** Degrees. */
  latitude: text,
  longitude: text,
};

/** Whom the customer wants to meet, by any of his ids. Without one it is whoever looks after the customer. */
const rmSoeId = [text] as const;

/** The bank's word for a meeting. Its time is that of the branch: "2026-12-28T09:05:00+08:00". */
const booked = { appointmentId: id, appointmentStartTime: text };

/** The diary of relationship managers. */
export const rmAppointment = {
  /**
   * Who meets the customer, where and on which days. Where it says nothing at all, nobody looks after the customer, or not
   * whom he wants to meet.
   */
  'rmAppointment/details': {
    body: { rmSoeId },
    reply: {
      rmDetails: { rmName: text, rmPhone: text },
      branchDetails,
      /** What there is to talk about. */
      topics: [{ topic: id }],
      rangeMinDate: text,
      rangeMaxDate: text,
      /** All of their times are taken. */
      disableDates: [text],
    },
  },

  /** The times of that day that are free. */
  'rmAppointment/timeSlots': {
    body: { rmSoeId, date: text },
    reply: { timeSlots: [{ startTime: id }] },
  },

  /** Books a meeting at one of these times. */
  'rmAppointment/book': {
    body: { rmSoeId, startTime: text, topics: [text], meetOnline: flag },
    reply: booked,
  },

  /** The meetings to come, the next first. */
  'rmAppointment/appointments': {
    reply: {
      appointments: [
        { ...booked, relationshipManagerFullName: text, topics: [text], meetOnline: flag, branchDetails },
      ],
    },
  },

  /** Cancels a meeting. */
  'rmAppointment/cancel': {
    body: { appointmentId: text },
    reply: booked,
  },
} as const satisfies ServiceRows;
