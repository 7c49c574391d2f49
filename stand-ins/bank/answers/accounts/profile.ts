import type { Answers, Call } from '#stand-ins/bank/answer';
import { profileOf } from '#stand-ins/bank/profile';

const refresh = ({ customer, market }: Call) => profileOf(customer, market);

/** The customer's profile as the books have it now, for the legacy pages and for the container. */
export const profile: Answers = {
  forms: { 'accountSummary/accountSummary': { '': refresh }, 'payments/refreshProfile': { '': refresh } },
};
