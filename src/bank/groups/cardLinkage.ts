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
  /** The cards with their accounts. Of a single card, at once the accounts on which it could draw. */
  'cardLinkageInit/ktro_crdLink_init': {
    cardLinkageInit: {
      begins: true,
      reply: {
        /** "NavigateToCardList", or "NavigateToAccountList" where there is a single card. */
        transID: text,
        cards: [{ ...profileAccount, linkedAccount: profileAccount }],
        accounts,
      },
    },
  },
  /** The accounts on which the chosen card could draw. */
  'cardLinkageInit/ktro_crdLink_accDetail': {
    getAccountList: { fields: { cardUUID: text }, reply: { transID: text, accounts } },
  },
  /** Reviews the choice. The card still draws on its old account. */
  'cardLinkageVerification/ktro_crdLink_verification': {
    verify: {
      fields: { 'crd-linkage-acc-uuid': text, 'crd-linkage-acc-disp-num': text },
      /** "NavigateToVerification": the choice is good. */
      reply: { transID: text },
    },
  },
  /** From now on the card draws on the account that was reviewed. */
  'cardLinkageConfirmation/ktro_crdLink_confirmation': { confirmation: {} },
} as const satisfies FormRows;
