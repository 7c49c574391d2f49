import type { Answers } from '#stand-ins/bank/answer';
import { writeTo } from '#stand-ins/bank/books/customers';
import { standing } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/** Insurances that are taken out several at once. */
export const bundles: Answers = {
  services: {
    'customerOffer/insurance': ({ customer, session, body }) => {
      if (body['containerId'] !== 'POST_MFA_ALERT_BUNDLE')
        throw new Refusal('NO_SUCH_CONTAINER', 'There is nothing of this kind.');
      if (!standing(session.visit).sessionInterdictionDone)
        throw new Refusal('STEP_UP_REQUIRED', 'Please prove that it is you first.', { status: 403 });
      writeTo(customer, customer.contact.email, 'INSURANCE_BUNDLE');
      return {};
    },
  },
};
