import type { Answers } from '#stand-ins/bank/answer';
import { oneOf } from '#stand-ins/bank/books/books';
import { payableCards, referenceOf } from '#stand-ins/bank/books/card-bills';

/** Customers have their cards paid in shops, where a code says which card it is. */
export const payByCode: Answers = {
  ways: [
    {
      group: 'Payments',
      label: 'Pay a card by code',
      key: 'PAYBYCODE',
      shows: 'Which card do you want to pay?',
    },
  ],
  rules: { functionsEligible: { isBarcodeAndQREligible: true } },
  services: {
    'payments/getCardPaymentCode': ({ customer, body: { cardId } }) => ({
      reference: referenceOf(customer, oneOf(payableCards(customer), cardId)),
    }),
  },
};
