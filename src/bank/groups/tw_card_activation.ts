import { id, maybe, text, word } from '../fields';
import type { FormRows } from '../rows';

/** ATM cards that the bank knows by the number which their holder types. */
export const twCardActivation = {
  'tw_card_activation/ktro_mcActivation_showOption': {
    /** Begins an activation. */
    '': { fields: { modFunc: word('ATM') } },
    /** Finds the card. Whoever has no PIN yet says who he is. */
    validateCard: {
      fields: { NATIONALID: maybe(text), screenName: text, DEBITCARDNO: text, HASPIN: text },
      reply: {
        card: { accountName: text, accountNumber: text },
        /** The account with which the card has come. */
        accUUID: text,
        /** "OTHER": it can draw on another one. */
        options: [text],
      },
    },
  },
  /** The accounts on which the card can draw. */
  'tw_card_activation/ktro_mcActivation_linkedAccount': {
    showAccounts: { fields: { ACTOPTION: text }, reply: { accounts: [{ accUUID: id }] } },
  },
  /** Takes the account that the customer has chosen. */
  'tw_card_activation/ktro_mcActivation_otherAccount': {
    chooseAccount: { fields: { SelectedAccountUUId: text }, reply: { uuid: text } },
  },
  /** Activates the card. */
  'tw_card_activation/ktro_mcActivation_confirm': {
    confirm: { fields: { ACTOPTION: text, uuid: maybe(text) } },
  },
} as const satisfies FormRows;
