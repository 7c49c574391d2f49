/*
 * Wakes dormant accounts, one per call, and supplies the questions about wealth that one market
 * asks. The ids asked for in a flow are collected in a set, which does two jobs: while it is empty
 * a proof is still needed, and its size is held against the limit. A separate service says whether
 * the customer's address is complete.
 */
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { contactDetailsOf } from '#stand-ins/bank/books/contact-details';
import { declareWealth } from '#stand-ins/bank/books/wealth';
import { hasPostcodes } from '#stand-ins/bank/markets';
import { requireProof } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/**
 * Names both the form and the proof that it needs, so the two stay the same.
 */
const confirmation = 'account_reactivation/ktro_encrypt_form';

const mostAtOnce = 5;

/** The accounts of one flow. One proof is good for all. */
const asked = remember(() => new Set<string>());

/**
 * Goes by the present status, so an account that has been woken is gone from the next list.
 */
const dormant = ({ customer: { books } }: FormCall) =>
  books.accounts().filter(({ status }) => status === 'dormant');

function wake(call: FormCall) {
  const { customer, fields, flow, market } = call;
  // Has to come before the id is added below. Once the set has an entry, later calls of the flow
  // skip the proof.
  if (asked(flow).size === 0) requireProof(call, confirmation);
  const account = customer.books.account(fields['ACCNO_UUID']);
  // Adding returns the set, so this is the size with the new id. Asking again for the same account
  // does not raise it, while a sixth different one makes 6 and is refused.
  if (asked(flow).add(account.id).size > mostAtOnce)
    throw new Refusal('TOO_MANY', 'You can reactivate up to five accounts at one time.');
  if (account.status !== 'dormant') throw new Refusal('NOT_DORMANT', 'This account is active already.');
  if (!declareWealth(customer, fields['SOW_FORM']))
    throw new Refusal('NO_DECLARATION', 'Please tell us where your money comes from.');
  if (account.currency !== market.currency)
    throw new Refusal('FOREIGN_CURRENCY', 'Accounts in a foreign currency are reactivated at our branches.');
  // Comes last, so whichever check refuses, the account stays dormant.
  account.status = 'active';
  return {};
}

/**
 * Entries with such keys come out in the order in which they are written, so Y stands before N in
 * the list.
 */
const options = (words: Readonly<Record<string, string>>) =>
  Object.entries(words).map(([key, value]) => ({ key, value }));
const yesOrNo = { type: 'buttonSelect', defaultKey: 'N', options: options({ Y: 'Yes', N: 'No' }) };

/** One market asks other things of a customer's wealth, and in another order. */
const sowFields = {
  fields: {
    sourceOfWealth: {
      type: 'singleDropdown',
      fieldTitle: 'What do you live on?',
      maxSelection: 2,
      options: options({ SALARY: 'My wages', SAVINGS: 'What I have saved', INHERITANCE: 'What I was left' }),
    },
    employmentStatus: {
      type: 'singleDropdown',
      fieldTitle: 'Do you work?',
      options: options({ EMPLOYED: 'For somebody else', SELF_EMPLOYED: 'For myself', STUDENT: 'Not yet' }),
    },
    employed: {
      fields: {
        selfIndustry: {
          type: 'singleDropdown',
          fieldTitle: 'In which trade?',
          options: options({ TRADE: 'Buying and selling', HEALTH: 'Health', OTHER: 'Another one' }),
        },
        employerName: { type: 'input', fieldTitle: 'At which company?' },
        pension: { ...yesOrNo, fieldTitle: 'Do you get a pension/an annuity?' },
        pensionAmount: { type: 'input', subtitle: 'How much is that a year?' },
      },
    },
    additionalSOWFlag: { ...yesOrNo, fieldTitle: 'Is there anything else?' },
  },
};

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
  markets: { TW: { texts: { 'accaao-sow': { Sowservicing: { sowFields } } } } },
  services: {
    'accountReactivation/validateAddress': ({ customer, market }) => {
      const { residential } = contactDetailsOf(customer, market).addresses;
      // Where a market has postcodes, the postcode alone decides. Elsewhere it is the first line
      // of the residential address. A missing or empty value counts as no address.
      const isFull = hasPostcodes(market) ? customer.contact.postcode : residential?.addressline1;
      return { result: isFull ? 'success' : 'ADDRESS_MISSING' };
    },
  },
  forms: {
    'account_reactivation/ktro_actreactivate': {
      '': (call) => ({ accounts: dormant(call).map(({ id: accUUID }) => ({ accUUID })) }),
    },
    [confirmation]: { '': wake },
  },
};
