import type { Answers } from '#stand-ins/bank/answer';

/** All payment schemes are up, unless a test says otherwise. */
export const availability: Answers = {
  services: {
    'payments/serviceAvailability': () => ({
      paymentModes: [{ paymentMode: '2000020', availableFlag: 'true' }],
    }),
  },
};
