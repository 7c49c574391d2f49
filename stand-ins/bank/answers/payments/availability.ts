import type { Availability } from '#domains/payments/shared/availability';
import type { Answers } from '#stand-ins/bank/answer';

/** All payment schemes are up, unless a test says otherwise. */
export const availability: Answers = {
  services: {
    'payments/serviceAvailability': (): Availability => ({
      paymentModes: [{ paymentMode: '2000020', availableFlag: 'true' }],
    }),
  },
};
