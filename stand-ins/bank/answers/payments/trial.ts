/*
 * Reviews and confirms a trial bill through one shared store, so a payment has to be reviewed
 * before it is confirmed, and confirming posts it to the books.
 */
import type { Answers } from '#stand-ins/bank/answer';
import { orders } from '#stand-ins/bank/orders';
import { protect, requireSignature } from '#stand-ins/bank/proofs';

const bills = orders<Readonly<Record<string, unknown>>>();

/** The payment of the trial pages, which only the journeys' site has. */
export const trialPayment: Answers = {
  services: {
    'trial/review': (call) => ({ controlFlowId: bills.review(call, call.body) }),
    'trial/pay': protect('authentication/trialPayment', (call) =>
      bills.confirm(call, ({ payeeName, transactionAmount: amount }) => {
        // The signature must cover this payee and this amount, so it is required before anything
        // is posted.
        requireSignature(call, 'bill_pay', { payeeName, transactionAmount: amount });
        const { books } = call.customer;
        const from = books.account(books.accounts('current')[0]?.id);
        return { reference: books.post({ from, to: String(payeeName), amount, description: 'Trial' }) };
      }),
    ),
  },
};
