import * as v from 'valibot';
import type { Answers } from '#stand-ins/bank/answer';

const alert = v.object({
  messageCode: v.pipe(v.string(), v.nonEmpty()),
  notes: v.array(v.object({ name: v.string(), value: v.string() })),
  eAlertLanguageCode: v.picklist(['ENGLISH', 'TRADITIONAL_CHINESE']),
});

/** What the app lets the bank write to its customers. */
export const letters: Answers = {
  services: {
    'mutualFund/notifyAlert': ({ body }) => {
      v.parse(alert, body);
      return {};
    },
  },
};
