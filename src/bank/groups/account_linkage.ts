import { id, loose, text, word } from '../fields';
import type { FormRows } from '../rows';

/** On which of the customer's accounts a debit card draws. */
export const accountLinkage = {
  /** The cards whose account can be changed, each with the one that it draws on. */
  'account_linkage/ktro_crdLink_init': {
    cardLinkageInit: {
      begins: true,
      reply: {
        transID: word('NavigateToCardList', 'NavigateToAccountList'),
        cards: [{ cardUUID: id, cardNum: text, accUUID: text }],
      },
    },
  },
  'account_linkage/ktro_crdLink_accDetail': {
    /** Those on which the card could draw, and the one on which it does. */
    getAccountList: {
      fields: { cardNum: text, cardUUID: text },
      reply: { accounts: [{ accUUID: id, isDefault: loose }] },
    },
  },
  /** Reviews the choice. The card still draws on its old account. */
  'account_linkage/ktro_crdLink_verification': {
    verify: {
      fields: { 'crd-linkage-acc-uuid': text, 'crd-linkage-acc-disp-num': text },
      reply: { transID: text },
    },
  },
  /** From now on the card draws on the account that was reviewed. */
  'account_linkage/ktro_crdLink_confirmation': {
    confirmation: {
      reply: { transID: word('NavigateToConfirmation', 'NavigateToErrorPage', 'NavigateToErrorPopUp') },
    },
  },
} as const satisfies FormRows;
