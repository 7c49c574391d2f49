/** What a sign-on still waits for, whichever road has led to it. */
import type { Customer } from './books/customers';
import { remember } from './sessions';

interface Open {
  readonly awaits: 'terminatePrevSessionAndContinue' | 'authOTPPreProcessAgree';
  readonly from: Customer;
  isDeclined?: boolean;
}

/** By flow. */
export const question = remember((): { open?: Open; answered?: Open } => ({}));

/** Where the customer has a session already. A new sign-on asks about it, a new password ends it. */
export const otherDevice = remember(({ userId }: Customer) => ({ isSignedOn: userId === 'demo-in-use' }));

export const terms = remember(({ userId }: Customer) => ({ areAccepted: userId !== 'demo-terms' }));

/** Whether the customer has new terms to accept before he is signed on. */
export function awaitTerms(flow: object, customer: Customer): boolean {
  if (terms(customer).areAccepted) return false;
  question(flow).open = { awaits: 'authOTPPreProcessAgree', from: customer };
  return true;
}
