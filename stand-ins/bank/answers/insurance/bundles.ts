import type { Answers } from '#stand-ins/bank/answer';
import { writeTo } from '#stand-ins/bank/books/customers';
import { standing } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/** The letter that says what was done behind a step-up. */
const letters: Readonly<Record<string, string>> = {
  POST_MFA_ALERT_BUNDLE: 'INSURANCE_BUNDLE',
  POST_MFA_ALERT_ZURICH: 'INSURANCE_ENROLMENT',
};

/** Customers hear by e-mail that they are about to be insured. */
export const bundles: Answers = {
  services: {
    'customerOffer/insurance': ({ customer, session, body }) => {
      const letter = letters[String(body['containerId'])];
      if (!letter) throw new Refusal('NO_SUCH_CONTAINER', 'There is nothing of this kind.');
      if (!standing(session.visit).sessionInterdictionDone)
        throw new Refusal('STEP_UP_REQUIRED', 'Please prove that it is you first.', { status: 403 });
      writeTo(customer, customer.contact.email, letter);
      return {};
    },
  },
};
