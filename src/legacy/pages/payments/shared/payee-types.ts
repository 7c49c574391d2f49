/** Whom a payment goes to, in the words of the phone's signing service, by the number of the kind of payment. */
const payeeTypes: Readonly<Record<number, string>> = {
  1: 'domestic',
  2: 'external',
  3: 'billPayment',
  4: 'international',
  5: 'international',
  6: 'jompay',
};

export const payeeTypeFor = (appRatingSubappId: number): string =>
  payeeTypes[appRatingSubappId] ?? 'domestic';
