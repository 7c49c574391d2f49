import { loose, text } from '../fields';
import { customerProfile } from './profile';
import { codeOffer } from './sign-on-step';

/** What a customer gets who has said who he is. Whether he is in, `appMode` says. */
export const letIn = {
  ...customerProfile,
  ...codeOffer,
  /** What the bank wants of him first: "termsAndConditions", "resetPassword" or "mfaenterOTP". */
  transID: text,
  /** "true": the bank lets customers in, but can't reach all that it knows of them. */
  isHostDown: loose,
};
