import type { Answers } from '#stand-ins/bank/answer';
import { changeLimit, limitsOf } from '#stand-ins/bank/books/transfer-limits';
import { protect } from '#stand-ins/bank/proofs';

/** For the trial pages, which only the journeys' site has: so there is no way to them. */
export const trialTransferLimits: Answers = {
  services: {
    'transferLimits/inquiry': limitsOf,
    'transferLimits/update': protect('authentication/manageTransferLimit', (call) => {
      changeLimit(call, call.body['limitType'], call.body['amount']);
      return {};
    }),
  },
};
