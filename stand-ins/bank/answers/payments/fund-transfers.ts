import type { Answers } from '#stand-ins/bank/answer';

/** Customers see all ways to pay, and transfer money between their accounts and to others. */
export const fundTransfers: Answers = {
  rules: { lumora: { paymentBanners: ['Fraud', 'Abroad'] } },
  ways: [{ group: 'Payments', label: 'All payments', key: 'LUMORA_PAYMENTS', shows: 'Payments' }],
};
