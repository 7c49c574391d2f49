import * as v from 'valibot';
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { describe } from '#stand-ins/bank/profile';
import { requireProof } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

const confirmation = 'account_reactivation/ktro_encrypt_form';

/** One proof is good for all accounts that are woken in one flow. */
const proof = remember((): { isGiven?: true } => ({}));

const answer = v.pipe(v.string(), v.nonEmpty());
const declaration = v.pipe(
  v.string(),
  v.parseJson(),
  v.object({
    SowFields: v.looseObject({ employmentStatus: answer, sourceOfWealth: answer }),
  }),
);

function list({ customer: { books } }: FormCall): object {
  const accounts = books.accounts();
  const dormant = accounts.filter(({ status }) => status === 'dormant');
  if (dormant.length > 0 && dormant.length === accounts.length)
    throw new Refusal('ALL_INACTIVE', 'All your accounts are inactive. Please visit one of our branches.');
  return {
    transID: 'reactivationList',
    accounts: dormant.map((account) => ({ ...describe(books, account), accUUID: account.id })),
  };
}

function wake(call: FormCall): object {
  const { customer, fields, flow, market } = call;
  if (!proof(flow).isGiven) {
    requireProof(call, confirmation);
    proof(flow).isGiven = true;
  }
  const account = customer.books.account(fields['ACCNO_UUID']);
  if (account.status !== 'dormant') throw new Refusal('NOT_DORMANT', 'This account is active already.');
  if (!v.is(declaration, fields['SOW_FORM']))
    throw new Refusal('NO_DECLARATION', 'Please tell us where your money comes from.');
  if (account.currency !== market.currency)
    throw new Refusal('FOREIGN_CURRENCY', 'Accounts in a foreign currency are reactivated at our branches.');
  account.status = 'active';
  return { transID: 'reactivationConfirm' };
}

/** Accounts and cards that sleep, and how the container wakes them. */
export const reactivation: Answers = {
  ways: [
    {
      group: 'Accounts',
      label: 'Reactivate accounts',
      key: 'LUMORA_ACCOUNTREACTIVATION',
      shows: 'Select accounts to reactivate',
      customer: 'demo-back',
    },
  ],
  services: {
    'accountReactivation/validateAddress': ({ customer: { contact } }) => ({
      result: contact.postcode ? 'success' : 'ADDRESS_MISSING',
    }),
  },
  forms: {
    'account_reactivation/ktro_actreactivate': list,
    [confirmation]: wake,
  },
};
