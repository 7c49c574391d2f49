import { amount, text } from '../fields';
import { profileAccount } from '../records/profile';
import type { FormRows } from '../rows';

/** Cheques that the customer photographs in the legacy pages. */
export const mcd = {
  /** The accounts that a cheque can go into, and the most that it can be over. */
  'mcd/ktro_mcd_setup': { '': { reply: { accounts: [profileAccount], maxAmountLimit: amount } } },
  /** Deposits the cheque. */
  'mcd/ktro_mcd_confirm': {
    mcdConfirm: {
      fields: {
        /** The account. */
        mcdUuid: text,
        /** As the customer has written it, with the currency before it: "RUB1 500,00". */
        mcdAmount: text,
        /** The pictures. */
        front: text,
        back: text,
      },
      reply: { account: profileAccount, amount, referenceNo: text },
    },
  },
} as const satisfies FormRows;
