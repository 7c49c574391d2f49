import { id, loose, text } from '../fields';

/** An answer that can be chosen. */
export const profilingAnswer = { answerId: id, answerText: text, selectedFlag: loose };

/** What the bank makes of the answers, before anything changes. */
export const evaluation = {
  /** Names them when the customer confirms them. */
  controlFlowId: text,
  /** "1": he has little set aside, "2" and "3": he is old enough to think again. */
  warningDetails: [{ code: text, details: text }],
};

/** Whether he has said what he needs his money for: "N" where he hasn't. */
export const needsStatus = { carousels: [{ carouselId: text, carouselDisplayName: text }] };
