import type { Answers } from '#stand-ins/bank/answer';
import { describe } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/** Accounts and cards that sleep, and how the container wakes them. */
export const reactivation: Answers = {
  forms: {
    'account_reactivation/ktro_actreactivate': ({ customer: { books } }) => ({
      transID: 'reactivationList',
      accounts: books
        .accounts()
        .filter(({ status }) => status === 'dormant')
        .map((account) => ({ ...describe(books, account), accUUID: account.id })),
    }),
    'account_reactivation/ktro_encrypt_form': protect(
      'account_reactivation/ktro_encrypt_form',
      ({ customer, fields }) => {
        const account = customer.books.account(fields['ACCNO_UUID']);
        if (account.status !== 'dormant') throw new Refusal('NOT_DORMANT', 'This account is active already.');
        account.status = 'active';
        return { transID: 'reactivationConfirm' };
      },
    ),
  },
};
