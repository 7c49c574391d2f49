import { maybe, number, text } from '../fields';
import { callTime } from '../records/insurance';
import type { ServiceRows } from '../rows';

/** A specialist calls the customer. */
export const insuranceTalk = {
  /** What it would be about, and when somebody is free. */
  'insuranceTalk/getTalk': {
    /** Of the product; without one, it is about insurance in general. */
    body: { contentId: maybe(text) },
    reply: {
      /** As customers know it. */
      about: text,
      /** Masked. */
      phone: text,
      callTimes: [callTime],
      /** For which he has asked already. */
      promisedCall: callTime,
    },
  },

  /** Asks for the call. Only the last wish counts. */
  'insuranceTalk/sendContactForm': {
    body: {
      contentId: maybe(text),
      /** Of the times that the bank has named, if it has. */
      day: maybe(text),
      time: maybe(text),
      /** From where he asks: "Get in touch", or "Health Declaration" where he could not deny all of it. */
      pageName: text,
      /** Of that page. */
      sectionNumber: number,
    },
    reply: callTime,
  },
} as const satisfies ServiceRows;
