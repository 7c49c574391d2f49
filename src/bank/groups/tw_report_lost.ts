import { id, text, word } from '../fields';
import type { FormRows } from '../rows';

/** Debit cards that are lost or stolen. */
export const twReportLost = {
  'tw_report_lost/ktro_common_noForm': {
    /** The cards that can be reported. */
    '': {
      fields: { modFunc: word('lostCard') },
      reply: {
        transID: word('loadLostCard', 'LCTemplatePresent'),
        cards: [{ cardUUID: id, cardName: text, cardNumber: text, accUUID: text }],
      },
    },
    /** Blocks one of them. */
    blockCard: { fields: { cardUUID: text }, reply: { transID: word('lostCardConfirm') } },
  },
} as const satisfies FormRows;
