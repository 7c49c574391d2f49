/*
 * Lets customers in two markets see and declare the source of their wealth. The inquiry joins what
 * the books hold with a flag that tells whether the customer is asked at all, which takes a
 * current or savings account.
 */
import type { Answers } from '#stand-ins/bank/answer';
import type { Customer } from '#stand-ins/bank/books/customers';
import { declareWealth, wealthOf } from '#stand-ins/bank/books/wealth';
import { Refusal } from '#stand-ins/bank/refusal';

const featureRules = { isStandAloneSOWMenuEnabled: true };

/** Of those who only owe the bank money it doesn't want to know. */
const isAsked = ({ books }: Customer) => books.accounts('current', 'savings').length > 0;

/** Customers say where their money comes from. */
export const sourceOfWealth: Answers = {
  markets: { SG: { featureRules }, HK: { featureRules } },
  ways: [
    {
      group: 'Services',
      label: 'Source of wealth',
      key: 'LUMORA_SOW',
      shows: 'Source of wealth',
      markets: ['SG', 'HK'],
    },
  ],
  services: {
    'sourceOfWealth/inquiry': ({ customer }) => ({
      sourceOfWealthFlag: isAsked(customer),
      ...wealthOf(customer),
    }),
    'sourceOfWealth/update': ({ customer, body }) => {
      // The notice must be accepted before declareWealth is called at all, so without it nothing
      // is declared. A falsy result from declareWealth leads to the same refusal.
      if (!body['isNotificationAccepted'] || !declareWealth(customer, body))
        throw new Refusal('NO_DECLARATION', 'Please answer all questions.');
      return {};
    },
  },
};
