import { flag, text } from '../fields';
import { profileAccount } from '../records/profile';
import type { FormRows } from '../rows';

const accounts = [
  {
    ...profileAccount,
    /** The card draws on it now. */
    isDefault: flag,
  },
] as const;

/** On which account a debit card draws, in the legacy pages: three flow pages for one road. */
export const cardLinkage = {
  'cardLinkageInit/ktro_crdLink_init': {
    cardLinkageInit: {
      reply: {
        /** "NavigateToCardList", or "NavigateToAccountList" where there is a single card. */
        transID: text,
        cards: [{ ...profileAccount, linkedAccount: profileAccount }],
        accounts,
      },
    },
  },
  'cardLinkageInit/ktro_crdLink_accDetail': {
    getAccountList: { fields: { cardUUID: text }, reply: { transID: text, accounts } },
  },
  'cardLinkageVerification/ktro_crdLink_verification': {
    verify: {
      fields: { 'crd-linkage-acc-uuid': text, 'crd-linkage-acc-disp-num': text },
      /** "NavigateToVerification": the choice is good. */
      reply: { transID: text },
    },
  },
  'cardLinkageConfirmation/ktro_crdLink_confirmation': { confirmation: {} },
} as const satisfies FormRows;
