import type { Answers } from '#stand-ins/bank/answer';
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
      const { contact, language, letters } = customer;
      letters.push({ code: 'INSURANCE_BUNDLE', to: contact.email, language, notes: {} });
      return {};
    },
  },
};
