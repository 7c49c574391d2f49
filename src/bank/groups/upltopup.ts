import {
  applicationAdd,
  applicationCancel,
  applicationUpdate,
  booking,
  installmentSimulator,
  offer,
  repaymentSchedules,
  review,
} from '../records/personal-loan';
import type { ServiceRows } from '../rows';

/** More on a personal loan that the customer has. */
export const upltopup = {
  /** How much more the customer can borrow, and what the forms let him choose from. */
  'upltopup/offer': offer,
  /** Begins an application, or names the one that waits for documents. */
  'upltopup/applicationAdd': applicationAdd,
  /** Ends an application, so that the customer can begin anew. */
  'upltopup/applicationCancel': applicationCancel,
  /** Takes what the bank has to know before it says what the loan costs. */
  'upltopup/applicationUpdate': applicationUpdate,
  /** In how many months the loan can be paid back, the smallest instalment first. */
  'upltopup/installmentSimulator': installmentSimulator,
  /** What would be paid back when. */
  'upltopup/repaymentSchedules': repaymentSchedules,
  /** The loan in the bank's words. Nothing is paid out yet. */
  'upltopup/review': review,
  /** Books the loan that was reviewed, unless the bank has to know more. */
  'upltopup/booking': booking,
} as const satisfies ServiceRows;
